/*
 * Checks how numbers and table strings become label text: shortening by magnitude, animated
 * counting, and labels that fill themselves from string ids or config values. The number tests
 * call static functions that write in full until Init has run, so the tables must be set up first
 * and Init called next. The widget tests build objects from template text, run frames and read the
 * Label.
 */
#include "client/reserve/framework/Texts.h"

#include "client/game/settings/UserSettings.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Label.h"
#include "tests/Game.h"

namespace {

using Numbers = CompGUINumberSimplyManager;
using testing::ElementsAre;

struct NumberSimply : GameTest {};

TEST_F(NumberSimply, CutsToTheFormatOfItsLength) {
    UseRealTables();
    Numbers::Init();
    // Digits are cut, not rounded: 82,499 gives 82.4K and 999,999 stays 999K. A negative number is
    // written as 0.
    const std::pair<BigInt, std::string_view> kCases[] = {
        {-5, "0"},
        {0, "0"},
        {7, "7"},
        {999, "999"},
        {1000, "1,000"},
        {82'499, "82.4K"},
        {999'999, "999K"},
        {1'234'567, "1.23M"},
        {INT64_MAX, "9.22Qi"},
        {BigInt::Pow(10, 19), "10.0Qi"},
        {BigInt::Pow(10, 22) * 456, "45.6Qi"},
    };
    for (const auto& [number, text] : kCases) EXPECT_EQ(Numbers::ApplyNumberSimply(number), text);
    // The nearest double is 10^18, which has one digit more and would move on to the next unit.
    EXPECT_EQ(Numbers::ApplyNumberSimply(int64_t(999'999'999'999'999'999)), "999Qa") << "not by way of a double";
    EXPECT_EQ(Numbers::ApplyNumberSimply(999.9), "999");
    EXPECT_EQ(Numbers::ApplyNumberSimply(-0.5), "0");
    EXPECT_NO_THROW(Numbers::ApplyNumberSimply(HUGE_VAL));
}

TEST_F(NumberSimply, WritesInFullBeforeInitAndWhenSwitchedOff) {
    UseRealTables();
    EXPECT_EQ(Numbers::ApplyNumberSimply(1'234'567), "1,234,567");
    Numbers::Init();
    UserSettings::useNumberSimply.SetValue(false);
    EXPECT_EQ(Numbers::ApplyNumberSimply(-1'234'567), "-1,234,567");
    // In full a fraction is rounded, so 999.9 gives 1,000 here but 999 in the short form.
    EXPECT_EQ(Numbers::ApplyNumberSimply(999.9), "1,000");
}

// The row used has a number one below the count of digits: 12 takes Simply1, 1234 takes Simply3
// and 12345 takes Simply4. Digits fill the # signs from the left, and places without a digit
// become 0, hence 12.00.
TEST_F(NumberSimply, TakesAnyFormatThatATranslatorWrites) {
    UseTables({{"System_String",
                "StrID\tEnglish\nStr_ValueFormat_Simply1\t##.##\nStr_ValueFormat_Simply3\t{0:N0} coins\n"
                "Str_ValueFormat_Simply4\t#.#만\n"}});
    Numbers::Init();
    EXPECT_EQ(Numbers::ApplyNumberSimply(12), "12.00");
    EXPECT_EQ(Numbers::ApplyNumberSimply(1234), "1,234 coins");
    EXPECT_EQ(Numbers::ApplyNumberSimply(12345), "1.2만");
}

struct TextWidgets : GameTest, Tracked {
    static std::string TextOf(const Ref<GameObject>& object) { return object->GetComponent<Label>()->text; }
    Callback<> CountEnd() {
        return {this, [this] { ++ends; }};
    }
    int ends = 0;
};

TEST_F(TextWidgets, ANumberCountsFromWhatItShowsAndTellsItsEndOnce) {
    const auto object = BuildObject("CompGUITextAnim\n  TextSetting = false \"{0} G\"");
    const auto number = object->GetComponent<CompGUITextAnim>();
    number->SetText(2000);
    Step();
    number->SetValue(1000, 0.07f, CountEnd());
    // The list starts with the text before the first frame. The cap of nine ends the loop if the
    // callback does not come.
    std::vector<std::string> shown{TextOf(object)};
    while (ends == 0 && shown.size() < 9) Step(), shown.push_back(TextOf(object));
    // The texts fit frames of 0.02 seconds: each covers 0.02 / 0.07 of the 1,000, about 285.7. So
    // 1,714.3 is written as 1,715, rounded up, and the fourth frame passes the end and lands on
    // 1,000.
    EXPECT_THAT(shown, ElementsAre("2,000 G", "1,715 G", "1,429 G", "1,143 G", "1,000 G"));
    Step(3);
    EXPECT_EQ(ends, 1);
}

TEST_F(TextWidgets, ACountWithNoWayOrNoTimeEndsAtOnceAndAReplacedOneNever) {
    const auto object = BuildObject("CompGUITextAnim");
    const auto number = object->GetComponent<CompGUITextAnim>();
    number->SetValue(0, 1, CountEnd());
    EXPECT_EQ(TextOf(object), "0");
    number->SetValue(50, 0, CountEnd());
    EXPECT_EQ(TextOf(object), "50");
    EXPECT_EQ(ends, 2);

    number->SetValue(90, 1, CountEnd());
    number->SetValue(70);
    // This outlasts the one second of the replaced count, so a callback still pending would have
    // raised ends to 3.
    Advance(2);
    EXPECT_EQ(TextOf(object), "70");
    EXPECT_EQ(ends, 2);
}

TEST_F(TextWidgets, LabelsFillThemselvesFromTheTables) {
    UseTables({{"System_String",
                "StrID\tEnglish\nStr_A\tFire\nStr_B\tWater\nStr_Both\t{1} beats {0}\nStr_Odds\t{0}% {1} {2}\n"},
               {"GameConfig", "Id\tType\tValue\nchance\tFloat\t0.25\ntries\tInt\t3\nname\tString\t7\n"}});
    // Without a format id just the first string is written. The 100 after chance multiplies 0.25
    // to 25, and a config value of type String counts as 0 although it reads 7.
    const std::pair<std::string_view, std::string_view> kCases[] = {
        {"CompStrLocalizer\n  strIds = Str_A | Str_B", "Fire"},
        {"CompStrLocalizer\n  strIds = Str_A | Str_B\n  useStrFormatId = true\n  strFormatId = Str_Both",
         "Water beats Fire"},
        {"CompGUINumericalConfigText\n  formatter = {0} true Str_Odds\n  configParamArray = chance 100 | tries | name",
         "25% 3 0"},
    };
    for (const auto& [lines, text] : kCases) {
        const auto object = BuildObject(lines);
        Step();
        EXPECT_EQ(TextOf(object), text);
    }
}

TEST_F(TextWidgets, AGroupFindsItsLabelsById) {
    const auto object = BuildObject("CompGUITextGroup\n  textItemArray x2\n    id = name | level");
    const auto group = object->GetComponent<CompGUITextGroup>();
    EXPECT_TRUE(group->GetText("level")->Object().IsWithin(*object->Child(1)));
    EXPECT_FALSE(group->GetText("rank"));
}

}  // namespace
