/*
 * Checks that the highest version is chosen by its patch number, so 1.2.10 beats 1.3.0, and that
 * unreadable or absent versions give 0.0.0.
 */
#include "client/ui/help/CompGUINotice.h"

#include <gtest/gtest.h>

namespace {

TEST(NoticeTest, OnlyAHigherPatchMakesAVersionNewer) {
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"1.2.3", "1.2.4"}, "1.2.4"}, {{"1.2.10", "1.3.0"}, "1.2.10"}, {{"1.2.3", ""}, "1.2.3"},
        {{"2", "x"}, "0.0.0"},         {{" 1.0.5 "}, "1.0.5"},          {{}, "0.0.0"}};
    for (const auto& [versions, highest] : cases) EXPECT_EQ(CompGUINotice::Get_HighestTableVersion(versions), highest);
}

}  // namespace
