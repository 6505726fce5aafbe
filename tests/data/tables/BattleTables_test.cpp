/*
 * Checks the lookups of the battle tables on a few rows that stand next to the expected answers.
 * Each test loads a table from such rows, takes a sub-table out of it and asks it questions, with
 * stress on the limits of ranges and on what comes back when no row fits: null, the lowest or
 * highest row, or an exception. The league tests share their rows through a fixture.
 */
#include "client/data/tables/battles/SubTable_ClanBoss.h"
#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_RankRange.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/data/tables/system/SubTable_TimerDay.h"
#include "client/data/tables/system/SubTable_TimerWeek.h"
#include "tests/support/Tables.h"

namespace {

using enum RankingPVPLeagueType;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

TEST(BattleTables, AStageIsFoundByItsWorldAndIndex) {
    const auto table = LoadTables(
        {{"StageTable", Tsv("Id MonsterGroup_1 BossIdx HpRate; 100012 0|3-4 0|7 2.5; 210003 _ _ 0; 5 _ _ 0")},
         {"AncientRuin", Tsv("Id; 300003; 330003")}});
    const auto& stages = table->Get<SubTable_StageTable>();
    // An id is the number of the world plus the index: 210'000 and 3, 330'000 and 3, and for
    // RankingPVP just 5. Rows of AncientRuin are found through the stage table as well.
    EXPECT_EQ(stages.Get_Stage("DailyBoss_Neutral", 3)->index, 210003);
    EXPECT_EQ(stages.Get_Stage("AncientRuin_Neutral", 3)->index, 330003);
    EXPECT_EQ(stages.Get_Stage("RankingPVP", 5)->index, 5);
    EXPECT_EQ(stages.Get_Stage("Campaign", 13), nullptr);

    const auto& stage = *stages.Get_Stage("Campaign", 12);
    // A 0 among the monster groups leaves no entry, so 0|3-4 gives only 3 and 4. Among the bosses
    // it keeps its place, so 0|7 gives both 0 and 7.
    EXPECT_THAT(stage.spawnInfo_List, ElementsAre(FieldsAre(3, 0), FieldsAre(4, 0)));
    EXPECT_THAT(stage.bossList, ElementsAre(FieldsAre(0, 0), FieldsAre(7, 0)));
    EXPECT_EQ(stage.avilityRate.GetStat(), Stat{.MaxHp = 2.5});
}

TEST(BattleTables, WeekdaysHaveTheirOwnColumnsAndTheLastPhaseRepeats) {
    const auto table = LoadTables({{"DailyBossAttribute", Tsv("AttributeId Saturday Sunday; Fire TRUE false")},
                                   {"TimerWeek", Tsv("TimerWeekId Monday Wednesday; W all _")},
                                   {"TimerDay", Tsv("TimerDayId EndTime; _ 1; all 24")},
                                   {"ClanBoss", Tsv("Id; 5; 3")}});
    const auto& boss = *table->Get<SubTable_DailyBossAttribute>().Get_Item("Fire");
    EXPECT_TRUE(boss.IsEnableDay(DayOfWeek::Saturday));
    EXPECT_FALSE(boss.IsEnableDay(DayOfWeek::Sunday));
    const auto days = table->Get<SubTable_TimerWeek>().Get_Item("W")->SubTableItem_TimerDay_Array();
    // The array starts with Sunday, so 1 is Monday and 3 is Wednesday. Wednesday gets null
    // although TimerDay has a row whose id is written with the same mark.
    EXPECT_EQ(days[1]->endTime, 24);
    EXPECT_EQ(days[3], nullptr);
    // A phase without a row, be it 9 or 0, takes the highest id and not the last row, which here
    // is 3.
    for (const auto& [phase, id] : {std::pair(3, 3), {9, 5}, {0, 5}})
        EXPECT_EQ(table->Get<SubTable_ClanBoss>().Get_PhaseItem(phase)->id, id);
}

TEST(BattleTables, ATierTakesWhoReachesItAndAClanOnlyWithItsPlace) {
    const auto table = LoadTables({{"ClanBossSoloTier", Tsv("Id Tier MinPoint MaxPoint; "
                                                            "1 Bronze 10 99; 3 Gold 200 299; 2 Silver 100 199")},
                                   {"ClanBossClanTier", Tsv("Id Tier MinPoint MaxPoint NeedRank; "
                                                            "1 Bronze 0 499 0; 2 Diamond 500 999 0; "
                                                            "3 Champion 1000 0 1")}});
    const auto& solo = table->Get<SubTable_ClanBossSoloTier>();
    // The rows are not in order of points. Still 1000, above every MaxPoint, gets the highest
    // tier, and 5 and -5, below every MinPoint, get the lowest.
    for (const auto& [score, tier] : {std::pair(150, "Silver"), {1000, "Gold"}, {5, "Bronze"}, {-5, "Bronze"}})
        EXPECT_EQ(solo.FindSoloTierWithLowestFallback(score)->tier, tier) << score;

    struct Case {
        int64_t score;
        int32_t rank;
        std::string_view tier;
    };
    const auto& clans = table->Get<SubTable_ClanBossClanTier>();
    // A NeedRank of 0 asks for no place. With 1500 points a clan is Champion only in place 1; in
    // place 3, or with rank 0, it falls back to Diamond although that ends at 999.
    for (const auto& [score, rank, tier] : std::initializer_list<Case>{
             {1500, 1, "Champion"}, {1500, 3, "Diamond"}, {1500, 0, "Diamond"}, {200, 1, "Bronze"}})
        EXPECT_EQ(clans.FindClanTierWithNeedRankDemotionAndLowestFallback(score, rank)->tier, tier) << score << rank;
}

// Leagues in mixed order, with PlatinumIII switched off. Its range from 1500 to 9000 overlaps
// others, so a lookup that failed to skip it would show up in the answers for 5000.
class LeagueTable : public testing::Test {
protected:
    const std::shared_ptr<const Table> table =
        LoadTables({{"RankingPVPLeague", Tsv("Id LeagueType Enabled MinPoint MaxPoint ResetPoint K; "
                                             "d DiamondIII 1 1600 1800 0 0; "
                                             "p PlatinumIII 0 1500 9000 0 0; "
                                             "g3 GoldIII 1 1000 1199 900 0; "
                                             "g2 GoldII 1 1200 1399 0 24.9; "
                                             "g1 GoldI 1 1400 1599 0 0")}});
    const SubTable_RankingPVPLeague& leagues = table->Get<SubTable_RankingPVPLeague>();
};

TEST_F(LeagueTable, AScoreIsOnItsWayToTheNextEnabledLeagueAndGroup) {
    EXPECT_THAT(leagues.GetCurrentAndNextLeagueType(1250), ElementsAre(GoldII, GoldI));
    EXPECT_EQ(leagues.GetTargetPoint(1250), 1400);
    // The fill divides by the league's own range, 1399 - 1200 = 199. The bars below divide by the
    // way to the next start, 1400 - 1200 = 200, which makes 50 points exactly 0.25.
    EXPECT_EQ(leagues.GetFillAmount(1250), 50 / 199.f);
    EXPECT_THAT(leagues.GetTargetScores(1250), ElementsAre(1000, 1200, 1400, 1600));
    EXPECT_THAT(leagues.GetProgressBarAmounts(1250), ElementsAre(1, 0.25, 0));
    EXPECT_THAT(leagues.GetTargetTrophyNames(1250), ElementsAre("Gold", "Diamond"));
    // The 24.9 of the row is cut, not rounded.
    EXPECT_EQ(leagues.GetK(1250), 24);
    EXPECT_EQ(leagues.CalScore(1250), 1250);
    EXPECT_EQ(leagues.CalScore(1199), 900);
}

TEST_F(LeagueTable, TheHighestLeagueTakesAllScoresThatNoneContains) {
    // 10 lies below all enabled leagues, 1700 inside DiamondIII and 5000 above it. With no league
    // to follow, the next one is DiamondIII again and the target is its own MaxPoint.
    for (const int64_t score : {10, 1700, 5000}) {
        EXPECT_EQ(leagues.GetLeagueTypeByScore(score), DiamondIII);
        EXPECT_THAT(leagues.GetCurrentAndNextLeagueType(score), ElementsAre(DiamondIII, DiamondIII));
        EXPECT_EQ(leagues.GetTargetPoint(score), 1800);
        EXPECT_THAT(leagues.GetTargetScores(score), ElementsAre(1600, 1800, 0, 0));
        EXPECT_THAT(leagues.GetTargetTrophyNames(score), ElementsAre("Diamond", "Diamond"));
    }
    EXPECT_THAT(leagues.GetProgressBarAmounts(1700), ElementsAre(0.5, 1, 0));
    // The fill is held between 0 and 1 for scores outside the range.
    EXPECT_EQ(leagues.GetFillAmount(10), 0);
    EXPECT_EQ(leagues.GetFillAmount(5000), 1);
    EXPECT_EQ(leagues.CalScore(5000), 0);
}

TEST_F(LeagueTable, NamesEndInTheirNumeral) {
    EXPECT_EQ(leagues.ExtractLeaguePrefix("Season12"), "Season");
    // Nothing would be left in front of the numeral, so the name stays whole.
    EXPECT_EQ(leagues.ExtractLeaguePrefix("III"), "III");
    EXPECT_EQ(leagues.GetLeagueStageString(GrandMasterII), "II");
    // Counted from III, which is 0, over II to I; a league without a numeral gives -1.
    EXPECT_EQ(leagues.GetLeagueStageOffset(GoldI), 2);
    EXPECT_EQ(leagues.GetLeagueStageOffset(Champion), -1);
}

TEST(BattleTables, WithoutLeaguesOnlyTheTypeHasNoAnswer) {
    // An Enabled of 2 does not switch a league on; only this row exists, so no league is left.
    const auto table = LoadTables({{"RankingPVPLeague", Tsv("Id Enabled; a 2")}});
    const auto& leagues = table->Get<SubTable_RankingPVPLeague>();
    EXPECT_THROW(leagues.GetLeagueTypeByScore(0), std::logic_error);
    EXPECT_EQ(leagues.GetK(0), 30);
    EXPECT_EQ(leagues.GetFillAmount(0), 1);
    EXPECT_THAT(leagues.GetTargetTrophyNames(0), IsEmpty());
    EXPECT_THAT(leagues.GetProgressBarAmounts(0), ElementsAre(0, 0, 0));
}

TEST(BattleTables, SeasonsIncludeTheirStartButNotTheirEnd) {
    const auto table = LoadTables(
        {{"RankingPVPSeason", Tsv("Id Enabled StartTime EndTime; a 1 10 20; b 1 20 30; off 0 30 40; c 1 50 60")}});
    const auto& seasons = table->Get<SubTable_RankingPVPSeason>();
    // The next season is the first row that has not ended before the given time. It may be the
    // running one, one that ends at that moment, as a does at 20, or a disabled one. The previous
    // season skips disabled rows, so c follows b, and is empty while no season runs, as at 35.
    const struct {
        int64_t time;
        std::string_view current, previous, next;
    } cases[] = {{5, "", "", "a"},    {10, "a", "", "a"},  {20, "b", "a", "a"},
                 {35, "", "", "off"}, {55, "c", "b", "c"}, {61, "", "", ""}};
    for (const auto& [time, current, previous, next] : cases) {
        SCOPED_TRACE(time);
        const DateTime now = DateTime::FromUnixMilliseconds(time);
        EXPECT_EQ(seasons.GetCurrentSeasonID(now), current);
        EXPECT_EQ(seasons.GetPrevSeasonID(now), previous);
        EXPECT_EQ(seasons.GetNextSeasonData(now), seasons.Get_Item(next));
    }
    EXPECT_EQ(seasons.GetSeasonData("off"), nullptr);
}

TEST(BattleTables, ARankIsRewardedByPlaceOrByShare) {
    // A row with a TopMax goes by share alone: rank 4 gets nothing when the number of players is
    // 0, although the second row has places 0 to 50. The upper limit belongs to the row, so 10 of
    // 100 still gets 2 and 11 gets 3.
    const auto table =
        LoadTables({{"DealBoss_RankRange", Tsv("RankRangeId RankMin RankMax TopMin TopMax RewardAssetValue; R 1 3 0 0 "
                                               "1; R 0 50 0 10 2; R 0 0 10 30 3")}});
    const auto& ranges = *table->Get<SubTable_RankRange>().Get_Item("R");
    // In single precision, 30 of 100 lies just above 30 percent.
    for (const auto& [rank, players, reward] :
         {std::tuple(0, 100, 0), {3, 0, 1}, {4, 0, 0}, {10, 100, 2}, {11, 100, 3}, {30, 100, 0}}) {
        const auto* range = ranges.Get_SatisfiedRow(rank, players);
        EXPECT_EQ(range ? range->itemValue : 0, reward) << rank << " of " << players;
    }
}

}  // namespace
