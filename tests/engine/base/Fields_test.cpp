/*
 * Checks what can be done with a class through its described fields: walking them, finding one by
 * name, copying them and turning leaves into text and back. Drake brings together the hard cases,
 * with two bases, a name used twice and fields that hold further Drakes. Mood and the number types
 * serve for the parsing of single leaves.
 */
#include "engine/base/Fields.h"

#include <gmock/gmock.h>

#include "engine/base/CopyValue.h"

namespace {

// The closing underscore of Default_ is not part of its text, which is "Default"; class_ likewise
// goes by "class".
enum class Mood : int8_t { Grim = -1, Calm, Default_ = 7 };
NAMES(Mood, Grim, Calm, Default_);

struct Talker {
    virtual ~Talker() = default;
    int64_t words = 0;
};

class Animal {
public:
    int32_t legs = 4;

private:
    std::string class_ = "beast";
    FIELDS(Animal, legs, class_);
};

struct Undescribed : Animal {};

// Talker comes first and has data of its own, so the Animal part does not start at the Drake's
// address. A field reached without that shift would read the wrong bytes.
struct Drake : Talker, Undescribed {
    int32_t legs = 2;
    int32_t secret = 0;
    std::vector<Drake> young;
    std::optional<Mood> mood;
    std::unique_ptr<Drake> rival;
    std::array<Flag, 2> wings;
    FIELDS(Drake, legs, young, mood, rival, wings);
};

TEST(Fields, BaseClassesComeFirstWhereverTheyLie) {
    Drake drake;
    std::vector<std::string> seen;
    for (const Field& field : RecordOf<Drake>().fields) {
        if (field.type->IsLeaf())
            seen.push_back(std::string(field.name) + "=" + PrintValue(*field.type, field.In(&drake)));
    }
    EXPECT_THAT(seen, testing::ElementsAre("legs=4", "class=beast", "legs=2"));
    // Two fields are called legs; the search must give that of the derived class, not the first in
    // the list.
    EXPECT_EQ(RecordOf<Drake>().Find("legs")->In(&drake), &drake.legs);
}

TEST(Fields, ACopyTakesWhatIsDescribedToAnyDepth) {
    Drake original, copy;
    original.secret = 5;
    original.wings[1] = true;
    original.young.emplace_back().mood = Mood::Grim;
    original.rival = std::make_unique<Drake>();
    original.rival->legs = 6;
    // The original has no mood, so the copy must lose this one rather than keep it.
    copy.mood = Mood::Calm;

    CopyValue(kType<Drake>, &copy, &original);

    // The 5 stays behind because secret is not among the FIELDS.
    EXPECT_EQ(copy.secret, 0);
    EXPECT_TRUE(copy.wings[1]);
    EXPECT_EQ(copy.young.at(0).mood, Mood::Grim);
    EXPECT_EQ(copy.rival->legs, 6);
    EXPECT_FALSE(copy.mood);
}

/// The value's text after it was read, or "refused".
template <class T> std::string Reread(std::string_view text) {
    T value{};
    return ParseValue(text, value) ? PrintValue(value) : "refused";
}

TEST(Fields, LeavesAreReadFromTheWholeTextAndWithinTheirRange) {
    // A number without a name is still a valid Mood and prints as a number, as "3" does, while
    // names must match in case.
    const std::tuple<std::string (*)(std::string_view), const char*, const char*> cases[] = {
        {Reread<int8_t>, "-128", "-128"},
        {Reread<int8_t>, "128", "refused"},
        {Reread<uint32_t>, "-1", "refused"},
        {Reread<uint64_t>, "18446744073709551615", "18446744073709551615"},
        {Reread<int32_t>, "3 apples", "refused"},
        {Reread<int32_t>, "", "refused"},
        {Reread<float>, "0.10", "0.1"},
        {Reread<float>, "1e99", "refused"},
        {Reread<bool>, "true", "true"},
        {Reread<bool>, "yes", "refused"},
        {Reread<Mood>, "-1", "Grim"},
        {Reread<Mood>, "Default", "Default"},
        {Reread<Mood>, "3", "3"},
        {Reread<Mood>, "calm", "refused"},
    };
    for (const auto& [reread, text, expected] : cases) EXPECT_EQ(reread(text), expected) << text;
}

}  // namespace
