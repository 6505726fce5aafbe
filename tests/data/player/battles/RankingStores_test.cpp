/*
 * Checks how seasons decide what a player may see and claim. The league and the boss read their
 * seasons from separate tables and compare them with the server time, which the tests set before
 * asking. Fights and results are looked up by season id. Rank rewards are chosen, trimmed or
 * expired in a list that the tests fill directly.
 */
#include <gmock/gmock.h>

#include "client/data/player/battles/BossStores.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/battles/SubPlayerData_RankingReward.h"
#include "tests/Game.h"

using testing::ElementsAre;

namespace {

/// One after the other, from midnight to midnight.
std::string SeasonsBetween(const std::vector<std::string>& days) {
    const auto stamp = [](const std::string& day) { return std::to_string(Utc(day + " 00:00").UnixMilliseconds()); };
    std::string rows = "Id Enabled StartTime EndTime";
    // Each pair of neighbouring days is one season, whose end is the start of the next: three days
    // give s1 and s2.
    for (size_t i = 1; i < days.size(); ++i)
        rows += fmt::format("; s{} 1 {} {}", i, stamp(days[i - 1]), stamp(days[i]));
    return Tsv(rows);
}

class RankRewards : public testing::Test {
protected:
    std::string Seasons() const {
        std::string ids;
        for (const DataRankReward& reward : rewards) ids += reward.seasonId;
        return ids;
    }

    // The two references below are initialised from player, so it must be declared before them.
    // Its offset of 540 minutes puts local midnight at 15:00 UTC.
    TestPlayer player{TextsLoader::Texts(), {.createdServerUtcOffsetMin = 540}};
    SubPlayerData_RankingReward& store = player.Get<SubPlayerData_RankingReward>();
    std::vector<DataRankReward>& rewards = store.dataRankRewardDic.At("RankingPVP");
};

}  // namespace

TEST(RankingSeasons, TheLeagueAndTheBossEachWaitForTheirOwn) {
    const TestPlayer player({{"RankingPVPSeason", SeasonsBetween({"2025-02-01", "2025-02-03"})},
                             {"RankingSeason", SeasonsBetween({"2025-02-03", "2025-02-09"})}});
    const auto stateOf = [](const auto& store) {
        return std::pair(store.IsSeasonReadyTime(), std::lround(store.GetRemindSeasonOpenTime().TotalHours()));
    };
    using State = std::pair<bool, long>;
    // At 22:00 the league opens in 2 hours and the boss 48 hours later, in 50. One hour into a
    // season the time left is -1 hour. Once the league's last season is over it counts as ready
    // again, with nothing to wait for.
    const std::tuple<const char*, State, State> cases[] = {
        {"2025-01-31 22:00", {true, 2}, {true, 50}},
        {"2025-02-01 01:00", {false, -1}, {true, 47}},
        {"2025-02-03 01:00", {true, 0}, {false, -1}},
    };
    for (const auto& [now, league, boss] : cases) {
        ServerTime(now);
        EXPECT_EQ(stateOf(player.Get<SubPlayerData_RankingPVP>()), league) << now;
        EXPECT_EQ(stateOf(player.Get<SubPlayerData_DealBoss>()), boss) << now;
    }
}

TEST(RankingSeasons, TheBestFightOfOneIsNothingInTheNext) {
    const TestPlayer player({{"RankingSeason", SeasonsBetween({"2025-02-03", "2025-02-09", "2025-02-16"})}});
    auto& boss = player.Get<SubPlayerData_DealBoss>();
    ServerTime("2025-02-08 23:59");
    boss.SetBestScore(70);
    EXPECT_EQ(boss.BestScore(), 70);
    ServerTime("2025-02-09 00:01");
    EXPECT_EQ(boss.BestScore(), 0);
    // A score of 20 counts although 70 came before, because that one belongs to the season that
    // ended at midnight.
    boss.SetBestScore(20);
    EXPECT_EQ(boss.BestScore(), 20);
}

TEST(SubPlayerData_RankingPVP, FindsFightsAndResultsBySeason) {
    const TestPlayer player;
    auto& league = player.Get<SubPlayerData_RankingPVP>();
    league.dataBattleRecord_List = {{.evilPlayer = {.uid = 5}, .dailySeasonId = "a"},
                                    {.evilPlayer = {.uid = 6}},
                                    {.evilPlayer = {.uid = 4}, .dailySeasonId = "a"}};
    EXPECT_THAT(league.Get_BattledOpponentUid_List("a"), ElementsAre(5, 4));
    EXPECT_THAT(league.Get_BattledOpponentUid_List(""), ElementsAre());
    EXPECT_EQ(league.Get_DataBattleRecord(2)->evilPlayer.uid, 4);
    EXPECT_FALSE(league.Get_DataBattleRecord(3) || league.Get_DataBattleRecord(-1));

    league.dataRankResultList = {{.seasonId = "a", .winCount = 1, .loseCount = 2}, {.seasonId = "a"}};
    league.currDailySeason = league.GetDataRankResult("a");
    // The first result with id "a" is the one used: its 1 win and 2 losses are subtracted, and the
    // count may fall below zero.
    EXPECT_EQ(league.DailySeasonRemainChallengeCount(), -3);
    EXPECT_FALSE(league.GetDataRankResult("b").IsEnterSeason());
}

TEST_F(RankRewards, TheNextToClaimIsTheOldestOfItsKind) {
    rewards = {{.seasonId = "a", .isGetReward = true},
               {.seasonId = "b", .isTotalChannel = false},
               {.seasonId = "c"},
               {.seasonId = "d"}};
    player->AddDataFromTable(*player->table);
    EXPECT_EQ(store.GetCurrentTotalRankResult("RankingPVP")->seasonId, "c");
    EXPECT_EQ(store.GetCurrentChannelRankResult("RankingPVP")->seasonId, "b");
    EXPECT_TRUE(store.GetPossibleRankReward("RankingPVP") && store.HasSeasonId("RankingPVP", "a"));
    for (const char* content : {"GuildActivity", "Unknown"}) {
        EXPECT_TRUE(store.GetAllRankReward(content));
        EXPECT_FALSE(store.GetExistRankReward(content) || store.GetCurrentTotalRankResult(content) ||
                     store.HasSeasonId(content, "a"));
    }
}

TEST_F(RankRewards, ClaimedOnesGoUnlessAmongTheLastTen) {
    // Capitals sort before 'a' and mark claimed rewards. The last ten of the thirteen run from D
    // to M, so D, E and M stay although claimed. Before them A and B go, and c stays because it is
    // unclaimed.
    for (const char id : std::string_view("ABcDEfghijklM"))
        rewards.push_back({.seasonId = {id}, .isGetReward = id < 'a'});
    store.Apply_Remove_Reward("RankingPVP");
    EXPECT_EQ(Seasons(), "cDEfghijklM");
}

TEST_F(RankRewards, ExpireAfterTheEighthLocalMidnight) {
    rewards = {{.createdUtcTime = Utc("2025-01-01 14:59"), .seasonId = "a"},
               {.createdUtcTime = Utc("2025-01-01 15:01"), .seasonId = "b"}};
    // Season a was made at 23:59 local time, so its eighth midnight is 15:00 UTC on the 8th, and
    // at that moment it is still kept. Season b, two minutes younger, falls on the next local day
    // and has a day more.
    store.Apply_Remove_Reward(Utc("2025-01-08 15:00"), "RankingPVP");
    EXPECT_EQ(Seasons(), "ab");
    store.Apply_Remove_Reward(Utc("2025-01-08 15:01"), "RankingPVP");
    EXPECT_EQ(Seasons(), "b");
}
