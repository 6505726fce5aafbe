/*
 * Checks the lookups, numerals, cuts and log texts of StringUtil and the fallbacks of
 * LocalizedFormatter. A test that needs strings first installs a root table built in memory, and
 * lookups read the table that was set last. Where StringUtil finds no row for an id it gives back
 * the id itself, so many expected texts are simply ids.
 */
#include "client/DOduradira/Util/Game/StringUtil.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/net/records/PlunderLog.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Tables.h"

TEST(StringUtil, HasWordsOnlyWithinItsRanges) {
    JTableManager::SetRootTable(LoadTables({}));
    EXPECT_EQ(StringUtil::GetCharacterClass(eCharacterClass::Supporter), "Str_UI_CharacterClass_Suppoter");
    EXPECT_EQ(StringUtil::GetCharacterClass(eCharacterClass(4)), "");
    EXPECT_EQ(StringUtil::Get_DayOfWeekName(DayOfWeek::Saturday), "Str_Week_Sat");
    EXPECT_EQ(StringUtil::Get_DayOfWeekName(DayOfWeek(-1)), "");
    EXPECT_EQ(StringUtil::GetStarString(7), "Str_DragonStar_7");
    EXPECT_EQ(StringUtil::GetStarString(8), std::nullopt);
    // Areas count from one but their ids from zero, with two digits: 10 asks for 09, and 0 has no
    // id.
    EXPECT_EQ(StringUtil::Get_LocalizedAreaNum(10), "Str_UI_Stage_StageName_AreaGroupNum09");
    EXPECT_EQ(StringUtil::Get_LocalizedAreaNum(0), "");
}

TEST(StringUtil, WritesRomanNumerals) {
    const std::pair<int, std::string> cases[] = {
        {0, ""}, {444, "CDXLIV"}, {888, "DCCCLXXXVIII"}, {1994, "MCMXCIV"}, {3999, "MMMCMXCIX"}};
    for (const auto& [number, roman] : cases) EXPECT_EQ(StringUtil::Get_Roman(number), roman);
    for (const int number : {-1, 4000}) EXPECT_THROW(StringUtil::Get_Roman(number), std::out_of_range);
}

// An emoji is charged six bytes here, not the four of UTF-8, so after the a it fits into 7 but not
// into 6. A character that does not fit whole is dropped, and a negative limit leaves nothing.
TEST(StringUtil, NeverCutsACharacterInTwo) {
    const std::tuple<std::string, int, std::string> cases[] = {
        {"abc용", 5, "abc"}, {"abc용", 6, "abc용"}, {"éé", 3, "é"}, {"a😀b", 6, "a"},
        {"a😀b", 7, "a😀"},  {"abc", -1, ""},       {"", 5, ""}};
    for (const auto& [text, bytes, cut] : cases) EXPECT_EQ(StringUtil::CutStringByUtf8Byte(text, bytes), cut);
}

TEST(LocalizedFormatter, KeepsItsFormatWhileTheStringsLackTheId) {
    LocalizedFormatter formatter{"Lv {0}", true, "Str_Level"};
    EXPECT_EQ(formatter.LocalizedFormat(3), "Lv 3");
    JTableManager::SetRootTable(LoadTables({{"System_String", "StrID\tEnglish\nStr_Level\tLevel {0:N0}\n"}}));
    // The flag decides whether the strings are asked at all; with false the row just loaded is
    // ignored.
    EXPECT_EQ(LocalizedFormatter({"Lv {0}", false, "Str_Level"}).LocalizedFormat(3), "Lv 3");
    EXPECT_EQ(formatter.LocalizedFormat(1200), "Level 1,200");
    // The format found last is kept, so a lost id still gives Level 4 and not Lv 4.
    formatter.strFormatId = "Str_Lost";
    EXPECT_EQ(formatter.LocalizedFormat(4), "Level 4");
    EXPECT_THAT(LocalizedFormatter::StringIdArray(), testing::ElementsAre("Str_Level"));
}

TEST(LocalizedFormatter, OutlivesABrokenTranslation) {
    HeardLog log;
    // The row asks for argument 1 while only argument 0 is given; the text then appears unfilled,
    // and one log line names the id.
    JTableManager::SetRootTable(LoadTables({{"System_String", "StrID\tEnglish\nStr_Level\tLevel {1}\n"}}));
    EXPECT_EQ(LocalizedFormatter({"Lv {0}", true, "Str_Level"}).LocalizedFormat(3), "Level {1}");
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Str_Level")));
}

TEST(StringUtil, TellsWhatAPlunderHasDone) {
    JTableManager::SetRootTable(
        LoadTables({{"DragonEgg", Tsv("id Name; fire Ember")},
                    {"StringCommon_String", Tsv("StrID English; Str_UI_SignalRMessage_Raid_Gold {0}; "
                                                "Str_UI_SignalRMessage_Raid_Dragon_Gold_2 {0}/{1}/{2}")}}));
    // The shields decide the attack text: none used, some used or all used. One amount of gold
    // exceeds 32 bits, and an egg missing from DragonEgg leaves its name blank but keeps the rest.
    const std::array<std::string, 3> cases[] = {
        {"Attacked", R"({"attackInfos":[{}]})", "Str_UI_SignalRMessage_Attacked"},
        {"Attacked", R"({"attackInfos":[{},{"usingShield":true}]})", "Str_UI_SignalRMessage_Shield_Incomplete"},
        {"Attacked", R"({"attackInfos":[{"usingShield":true}]})", "Str_UI_SignalRMessage_Use_Shield"},
        {"Raid", R"({"stolenGold":5000000000})", "5000000000"},
        {"Raid", R"({"stolenGold":7,"stolenEgg":{"tableId":"fire","count":3}})", "7/Ember/3"},
        {"Raid", R"({"stolenGold":7,"stolenEgg":{"tableId":"lost","count":3}})", "7//3"},
        {"Recovery", "{}", ""}};
    for (const auto& [reason, detail, text] : cases) {
        EXPECT_EQ(StringUtil::GetPlunderPublicLog({.reason = reason, .reasonDetail = detail}, 2), text) << detail;
    }
}
