/*
 * Checks the settings kept in Preferences, and what the client derives from them: ticket
 * multiples, frame rate, review requests and game speed. Simple values are read from Preferences
 * at each call, so a test can write or erase a key and see the effect at once. The audio setting
 * is held in memory instead and needs Unload() before it reads its text again.
 */
#include "client/game/settings/UserSettings.h"

#include <gmock/gmock.h>

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "engine/values/BigInt.h"
#include "tests/Game.h"

// The listener reads the count inside the call, so the new value must be in place before it is
// told. Index 3 gives 2^3 = 8, the second 3 is no change and stays unheard, 8 counts as 7 and
// gives 128, and -1 counts as 0 and gives 1.
TEST(UserSettings, WritesAndTellsOnlyAChange) {
    Tracked listener;
    std::vector<int32_t> heard;
    UserSettings::slotMachineMultiple.OnValueChanged.Add(&listener,
                                                         [&] { heard.push_back(UserSettings::GetUsingTicketCount()); });
    // Equal to the default, so nothing is written.
    UserSettings::slotMachineMultiple.SetValue(0);
    EXPECT_FALSE(Preferences::HasKey("SlotMachineMultiple"));
    for (const int32_t index : {3, 3, 8, -1}) UserSettings::slotMachineMultiple.SetValue(index);
    EXPECT_THAT(heard, testing::ElementsAre(8, 128, 1));

    Preferences::DeleteAll();
    EXPECT_EQ(UserSettings::slotMachineMultiple.Value(), 0);
}

TEST(UserSettings, AFlagIsTrueOnlyAsOne) {
    EXPECT_TRUE(UserSettings::useVibration.Value());
    // A stored 2 reads as false. Setting false is then no change and leaves the 2, while setting
    // true writes a 1.
    Preferences::SetInt("UseVibration", 2);
    UserSettings::useVibration.SetValue(false);
    EXPECT_EQ(Preferences::GetInt("UseVibration"), 2);
    UserSettings::useVibration.SetValue(true);
    EXPECT_EQ(Preferences::GetInt("UseVibration"), 1);
}

TEST(UserSettings, AnEnumerationIsStoredByNameOrNumber) {
    // Names must match in case: "korean" gives 0. A number without a name, such as 77, is kept as
    // it is, and 40 is written back as digits.
    const std::pair<std::string_view, int> cases[] = {{"Korean", 6}, {"6", 6}, {"77", 77}, {"korean", 0}, {"", 0}};
    for (const auto& [stored, number] : cases) {
        Preferences::SetString("languageType", stored);
        EXPECT_EQ(UserSettings::languageType.Value(), eLanguage(number)) << stored;
    }
    UserSettings::languageType.SetValue(eLanguage::Thai);
    EXPECT_EQ(Preferences::GetString("languageType"), "Thai");
    UserSettings::languageType.SetValue(eLanguage(40));
    EXPECT_EQ(Preferences::GetString("languageType"), "40");
}

// With nothing stored, each read follows the device anew. Plain Chinese has no code of its own and
// falls back to "en".
TEST(UserSettings, TheLanguageIsAtFirstThatOfTheDevice) {
    TestDevice device;
    const std::tuple<SystemLanguage, eLanguage, std::string_view> cases[] = {
        {SystemLanguage::Unknown, eLanguage::English, "en"},
        {SystemLanguage::Chinese, eLanguage::Chinese, "en"},
        {SystemLanguage::ChineseSimplified, eLanguage::ChineseSimplified, "zh_hans"},
        {SystemLanguage::Indonesian, eLanguage::Indonesian, "id"},
    };
    for (const auto& [ofDevice, language, code] : cases) {
        device.facts.language = ofDevice;
        EXPECT_EQ(UserSettings::languageType.Value(), language);
        EXPECT_EQ(UserSettings::GetDeviceLanguage(language), code);
    }
    EXPECT_EQ(UserSettings::GetDeviceLanguage(eLanguage(0)), "en");
}

TEST(UserSettings, HandsOnlyKnownQualitiesToTheEngine) {
    EXPECT_EQ(UserSettings::fpsQuality.Value(), 2);
    EXPECT_GE(UserSettings::resolutionQuality.Value(), 1);
    // The order of the rows counts. An unknown quality leaves the engine as it was, so 3 finds the
    // 30 set by 0, and -1 finds the 45 set by 1.
    const int32_t cases[][3] = {{0, 30, 0}, {3, 30, 0}, {1, 45, 1}, {-1, 45, 1}, {2, 60, 2}};
    for (const auto& [stored, frameRate, level] : cases) {
        UserSettings::fpsQuality.SetValue(stored);
        UserSettings::resolutionQuality.SetValue(stored);
        UserSettings::SetFPS();
        UserSettings::SetResoulution();
        EXPECT_EQ(Application::Settings().targetFrameRate, frameRate);
        EXPECT_EQ(Application::Settings().qualityLevel, level);
    }
}

// Each moment has its own flag: the evolution has used up its request, the stage has not. Max is
// no moment and asks for nothing.
TEST(UserSettings, EachMomentAsksForAReviewOnce) {
    UserSettings::UpdateReviewFlag(eReviewType::Evolution_4Star);
    UserSettings::UpdateReviewFlag(eReviewType::Max);
    EXPECT_EQ(Preferences::GetInt("ReviewEvolution"), 1);
    EXPECT_TRUE(UserSettings::IsOpenEnableReviewPopup(eReviewType::StageClear));
    EXPECT_FALSE(UserSettings::IsOpenEnableReviewPopup(eReviewType::Evolution_4Star));
    EXPECT_FALSE(UserSettings::IsOpenEnableReviewPopup(eReviewType::Max));
}

TEST(UserSettings, MoreTicketsAndTheClanAllowHigherMultiples) {
    // Without a bonus the edges fit forty tickets times the multiple: 40 * 4 = 160 for index 2, 40
    // * 128 = 5120 for index 7. At 200 tickets a bonus of 0.5 changes nothing and 1.5 lifts 2 to
    // 4. The result stays from 1 to 7, even for huge numbers.
    const std::tuple<BigInt, float, int32_t> cases[] = {
        {0, 0, 1},      {159, 0, 1},    {160, 0, 2},    {5119, 0, 6},    {5120, 0, 7},    {BigInt::Pow(10, 30), 0, 7},
        {200, 0.5f, 2}, {200, 1.5f, 4}, {200, 2.5f, 4}, {5120, 1.5f, 7}, {200, 1e20f, 7},
    };
    for (const auto& [tickets, bonus, index] : cases) {
        EXPECT_EQ(UserSettings::GetMaxTicketMulIndex(tickets, bonus), index) << tickets.ToString() << " + " << bonus;
    }
}

TEST(UserSettings, OnlyTheSpeedTicketsOfTheTableSpeedTheGameUp) {
    Table table;
    SubTableItem_AssetMoney fast, faster;
    fast.itemId = 11;
    faster.itemId = 12;
    EXPECT_EQ(UserSettings::GetSpeedOfTicket(0, table), 1);
    // The speed hangs on the key under which an item stands, not on its id; an id that is not in
    // the table gives 1.
    table.assetSubTableItem_Dic = {{"Asset_TimeAccelTicket", &fast}, {"Asset_TimeAccelTicket_2_5", &faster}};
    EXPECT_EQ(UserSettings::GetSpeedOfTicket(11, table), 2);
    EXPECT_EQ(UserSettings::GetSpeedOfTicket(12, table), 2.5f);
    EXPECT_EQ(UserSettings::GetSpeedOfTicket(13, table), 1);
}

TEST(UserSettings, TheAudioSettingIsSavedAtItsFirstUseAndOutlastsAnErase) {
    TestDevice device;
    JAudioSetting& audio = UserSettings::audioSetting.Value();
    device.Restart();
    EXPECT_THAT(Preferences::GetString("AudioSetting"),
                testing::StartsWith(R"({"master_Total_On":true,"master_BGM_Volume":1)"));

    // Changed in memory alone. With the key erased, Reload() keeps this value and Save() writes it
    // back; Unload() then makes the last read come from Preferences.
    audio.master_BGM_Volume = 0.25f;
    Preferences::DeleteAll();
    UserSettings::audioSetting.Reload();
    UserSettings::audioSetting.Save();
    device.Restart();
    UserSettings::audioSetting.Unload();
    EXPECT_EQ(UserSettings::audioSetting.Value().master_BGM_Volume, 0.25f);
}

TEST(UserSettings, AnEmptyOrDamagedAudioSettingIsTheDefaultAndIsLeftAlone) {
    // The cut-off text says false before it breaks, but nothing of it may be taken over. The
    // stored text must also stay as it was.
    for (const std::string stored : {"", "null", R"({"master_Total_On":false,"master_BGM_Volume":[)"}) {
        Preferences::SetString("AudioSetting", stored);
        UserSettings::audioSetting.Unload();
        EXPECT_TRUE(UserSettings::audioSetting.Value().master_Total_On) << stored;
        EXPECT_EQ(Preferences::GetString("AudioSetting"), stored);
    }
}

TEST(UserSettings, ASpeedTicketHastensTheGameUntilItEnds) {
    EXPECT_EQ(UserSettings::GetGameSpeed(), 1);
    const TestPlayer player(kRealTables);
    player.Get<SubPlayerData_GameInfo>().Apply_UserInfo(
        {.gameInfo = {
             .activeSpeedUpTicketIdx = player->table->Get_AssetSubTableItem("Asset_TimeAccelTicket_2_5")->itemId,
             .speedUpFinishedTime = Utc("2025-01-15 12:30:00").UnixMilliseconds()}});
    // The ticket multiplies the chosen speed: 2 * 2.5 = 5. It no longer counts at the very second
    // of its end. The clock is set first, because SetGameSpeed() works out the result.
    for (const auto& [now, speed] : {std::pair{"2025-01-15 12:29:59", 5}, {"2025-01-15 12:30:00", 2}}) {
        ServerTime(now);
        UserSettings::SetGameSpeed(2);
        EXPECT_EQ(Time::Speed(), speed) << now;
    }
}
