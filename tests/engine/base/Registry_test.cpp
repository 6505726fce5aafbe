/*
 * Checks that classes registered by static objects can be listed and made by name, and that an
 * unknown name makes nothing.
 */
#include "engine/base/Registry.h"

#include <gmock/gmock.h>

namespace {

struct Chore {
    virtual ~Chore() = default;
};
struct Sweep : Chore {};
struct Cook : Chore {};

const Registry<Chore>::Add<Sweep> kSweep("Sweep"), kDust("Dust");
// The -1 puts "Wake" first; the others have no number and follow by name, though "Sweep" is
// registered before "Dust".
const Registry<Chore>::Add<Cook> kCook("Wake", -1);

TEST(Registry, MakesClassesByNameAndListsThemInAFixedOrder) {
    std::vector<std::string_view> names;
    for (const auto& entry : Registry<Chore>::All()) names.push_back(entry.name);
    EXPECT_THAT(names, testing::ElementsAre("Wake", "Dust", "Sweep"));
    EXPECT_TRUE(dynamic_cast<Cook*>(Registry<Chore>::Make("Wake").get()));
    EXPECT_FALSE(Registry<Chore>::Make("Nap"));
}

}  // namespace
