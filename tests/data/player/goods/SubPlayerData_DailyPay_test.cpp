/*
 * Checks the payments a player receives day by day, with each call given its own UTC time. The
 * fixture holds one player in UTC+9 and a row that pays at local hour 5. Its tests grant days,
 * take payments and ask the same store what is due or left, so the order of calls within a test
 * matters. The last test has its own player west of UTC.
 */
#include "client/data/player/goods/SubPlayerData_DailyPay.h"

#include "client/data/player/goods/AssetCountable.h"
#include "tests/Game.h"

using testing::ElementsAre;

namespace {

TextsLoader::Texts DailyPays() {
    return {{"DailyPay", Tsv("Id TimeOfDay PayAssetId0 PayAssetCount0 PayAssetMethod0 PayAssetId1 PayAssetMethod1; "
                             "Dawn 5 Gem 30 Accumulate Lost SendInbox; Dusk 20 _ _ _ _ _")},
            {"AssetMoney", Tsv("AssetId; Gem")}};
}

class DailyPayInKorea : public testing::Test {
protected:
    // Has to stay first: store and pay are references into this player, and members are set up in
    // the order of their declaration.
    TestPlayer player{DailyPays(), {.uid = 1, .createdServerUtcOffsetMin = 9 * 60}};
    SubPlayerData_DailyPay& store = player.Get<SubPlayerData_DailyPay>();
    DataDailyPay& pay = store.dataDailyPayDic.At("Dawn");
};

}  // namespace

TEST_F(DailyPayInKorea, PaysOnceFromEachLocalPayTimeOfThePeriod) {
    const auto isDue = [&](std::string_view utc) { return store.IsPossibleDailyPay("Dawn", Utc(utc)); };
    // In Korea it is 01:00 on the 16th, so the two pay times are local 05:00 on the 16th and 17th,
    // which is 20:00 UTC on the 15th and 16th.
    store.Apply_AddPayDays("Dawn", 2, Utc("2025-01-15 16:00"));
    EXPECT_FALSE(isDue("2025-01-15 19:59"));
    EXPECT_TRUE(isDue("2025-01-15 20:00"));

    store.Apply_DailyPay("Dawn", Utc("2025-01-15 20:00"));
    EXPECT_FALSE(isDue("2025-01-16 19:59"));
    EXPECT_TRUE(isDue("2025-01-16 20:00"));
    EXPECT_FALSE(isDue("2025-01-17 20:00"));
    pay.isEnabledEternal = true;
    EXPECT_TRUE(isDue("2025-01-17 20:00"));

    store.Apply_DailyPay("Dawn", Utc("2025-01-16 21:00"));
    EXPECT_EQ(store.GetConsumeDailyPayCount("Dawn", Utc("2025-01-19 20:30")), 3);
}

TEST_F(DailyPayInKorea, DaysExtendARunningPeriodAndRestartOneThatHasRunOut) {
    Heard added(store.OnApplied_AddDailyPay);
    store.Apply_AddPayDays("Dawn", 30, Utc("2025-01-01 03:00"));
    store.Apply_AddPayDays("Dawn", 1, Utc("2025-01-20 03:00"));
    store.Apply_AddPayDays("Unknown", 1, Utc("2025-01-20 03:00"));
    // Granted at local noon, the period still starts at 05:00 of that day. Thirty days end it at
    // 20:00 UTC on the 30th, and the extra day moves that to the 31st.
    EXPECT_EQ(pay.StartLocalTime(), Utc("2025-01-01 05:00"));
    EXPECT_EQ(pay.endUtcTime, Utc("2025-01-31 20:00"));
    EXPECT_THAT(added.carried, ElementsAre("Dawn", "Dawn"));

    // Adding the rows again must not reset the period: 36 hours before its end one day is left, 12
    // hours before it none.
    player->AddDataFromTable(*player->table);
    EXPECT_EQ(store.GetRemainDailyPayDayCount("Dawn", Utc("2025-01-30 08:00")), 1);
    EXPECT_FALSE(store.IsRemainedPayDayCount("Dawn", Utc("2025-01-31 08:00")));
    EXPECT_EQ(store.GetRemainDailyPayDayCount("Dawn", Utc("2025-03-01")), 0);
}

TEST_F(DailyPayInKorea, ListsOnlyKnownAssetsAndPilesUpOnlyThoseMeantTo) {
    const AssetList assets = store.GetPayAssetList("Dawn");
    ASSERT_EQ(assets.size(), 1u);
    EXPECT_EQ(AsCountable(assets[0].get())->Count(), 30);
    EXPECT_THAT(pay.payableRewardCountDic, ElementsAre(std::pair("Gem", 0)));
    EXPECT_FALSE(store.IsRemainedPayableReward("Dawn"));
    pay.payableRewardCountDic["Gem"] = 1;
    EXPECT_TRUE(store.IsRemainedPayableReward("Dawn"));
}

TEST(SubPlayerData_DailyPay, NeverPaidInTheWestStaysWithinTheCalendar) {
    const TestPlayer player(DailyPays(), {.uid = 1, .createdServerUtcOffsetMin = -8 * 60});
    // 700'000 days are over 1'900 years, so a payment never made is counted from near the start of
    // the calendar.
    EXPECT_GT(player.Get<SubPlayerData_DailyPay>().GetConsumeDailyPayCount("Dusk", Utc("2025-01-15")), 700'000);
}
