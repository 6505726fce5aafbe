/*
 * Checks how event, reward and tutorial tables turn flat rows into lookups and grouped items. Each
 * test loads its rows through LoadTables and reads the typed subtables. Several of these merge
 * rows that share a key, so the order of the rows decides the result, and rows that can't be
 * accepted make the load itself throw a TableError naming line and column.
 */
#include "client/data/tables/events/SubTable_AchievementGrowthGroup.h"
#include "client/data/tables/events/SubTable_AchievementGrowthItem.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/data/tables/events/SubTable_EventSchedule.h"
#include "client/data/tables/events/SubTable_PayEventRankReward.h"
#include "client/data/tables/events/SubTable_RaceEvent.h"
#include "client/data/tables/events/SubTable_SymbolRankReward.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "tests/support/Tables.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(EventTables, EntriesAreFoundByTheirEventsAndSeasonsCountByLine) {
    const auto table = LoadTables({{"EventList", Tsv("Id EventType EventId; 1 4 _; 2 4 3,12; 3 4 12")},
                                   {"TreeEventSchedule", Tsv("Id EventId; 101 9; 200 10; 100 9")},
                                   {"RaceEventSchedule", Tsv("Id EventId; 300 9")}});
    // EventId may be a comma-separated list. Rows 2 and 3 both cover event 12, and the first is
    // returned.
    EXPECT_EQ(table->Get<SubTable_EventList>().Get_ItemByEvent(4, 12)->id, 2);
    EXPECT_EQ(table->Get<SubTable_EventList>().Get_ItemByEvent(1, 12), nullptr);
    std::vector<int32_t> cycles;
    for (const auto& season : table->Get<SubTable_EventSchedule>()) cycles.push_back(season.cycle);
    // Both schedule files form one subtable, and cycles count the earlier lines of the same event,
    // whatever their ids: 101, 100 and 300 are seasons 1, 2 and 3 of event 9.
    EXPECT_THAT(cycles, ElementsAre(1, 1, 2, 3));
}

TEST(EventTables, EachPlaceOfARaceHasOneRowOfRewards) {
    const auto table = LoadTables(
        {{"RaceEvent", Tsv("Id Rank itemId_0 RewardCount_0 itemId_2 RewardCount_2; 1 2 0 0 0 0; 2 1 501 0 502 1")}});
    // The list is ordered by rank, so index 0 is the row with Id 2. Item 501 has a count of 0 and
    // is left out.
    EXPECT_THAT(table->Get<SubTable_RaceEvent>().GetRewardList().at(0)->itemInfos, ElementsAre(ItemInfo{502, 1}));
    EXPECT_THAT([] { LoadTables({{"RaceEvent", Tsv("Id Rank; 1 1; 2 1")}}); },
                ThrowsMessage<TableError>(HasSubstr("line 3, column rank")));
}

TEST(EventTables, BothRoadsKnowWhatKindTheirRewardsAre) {
    const std::string road = Tsv("Id RewardId_01 RewardId_02 RewardId_03; 1 99 7 8; 2 0 0 0");
    const auto table = LoadTables({{"StarRoad", road}, {"AncientRoad", road}, {"Item", Tsv("Id Type; 0 3; 7 6; 8 2")}});
    // The cast gives both pointers one type, which the braced list needs.
    for (const SubTable_StarRoad* points :
         {&table->Get<SubTable_StarRoad>(),
          static_cast<const SubTable_StarRoad*>(&table->Get<SubTable_AncientRoad>())}) {
        EXPECT_EQ(points->Get_Item(1)->GetDragonRewardItem()->id, 8);
        EXPECT_FALSE(points->Get_Item(1)->rewards[0].IsContents());
        EXPECT_TRUE(points->Get_Item(1)->rewards[1].IsContents());
        // Item 0 has a row of its own, yet a reward id of 0 doesn't count as an egg.
        EXPECT_FALSE(points->Get_Item(2)->IsDragonEgg());
    }
}

TEST(EventTables, RangesOfPlacesIncludeBothEnds) {
    const auto table = LoadTables(
        {{"PayEventRankReward", Tsv("Id MinRank MaxRank; 1 11 20; 2 0 0")},
         {"SymbolRankReward", Tsv("Id EventId MinRank MaxRank ItemId_2; 1 4 1 9 0; 2 5 2 5 700; 3 5 3 10 0")}});
    const auto& pay = table->Get<SubTable_PayEventRankReward>();
    for (const int rank : {0, 10, 11, 20, 21}) {
        EXPECT_EQ(pay.Get_Item(1)->IsMatchRank(rank), rank == 11 || rank == 20) << rank;
        // Bounds of 0 and 0 leave the range open, but rank 0 still doesn't match.
        EXPECT_EQ(pay.Get_Item(2)->IsMatchRank(rank), rank != 0) << rank;
    }
    // Rows 2 and 3 both include rank 5 of event 5, and the earlier one wins. The reward is kept
    // although its count is 0.
    EXPECT_THAT(table->Get<SubTable_SymbolRankReward>().Get_ItemByRank(5, 5)->GetRewards(),
                ElementsAre(ItemInfo{700, 0}));
    EXPECT_EQ(table->Get<SubTable_SymbolRankReward>().Get_ItemByRank(5, 1), nullptr);
}

TEST(EventTables, AGrowthGroupTakesALineForEachLevel) {
    const auto table = LoadTables(
        {{"AchievementGrowthGroup", Tsv("Id MaxLevel NeedPoint; A 2 1; A 9 2; A 9 3; None 0 4; B 5 5; A 9 6")}});
    const auto& groups = table->Get<SubTable_AchievementGrowthGroup>();
    // The first A line sets a maximum of 2, so the line with 3 is dropped, while the A line after
    // B still adds its 6.
    EXPECT_THAT(groups.Get_Item("A")->needPointList, ElementsAre(1, 2, 6));
    EXPECT_THAT(groups.Get_Item("B")->needPointList, ElementsAre(5));
    EXPECT_FALSE(groups.ContainsKey("None"));
}

TEST(EventTables, AGrowthItemTakesALineForEachStretchOfSteps) {
    const auto table =
        LoadTables({{"AchievementGrowthItem", Tsv("Id ToStepIndex TermsId Point; I 1 a 5; I 3 b 6; I 2 c 7")}});
    const auto& item = *table->Get<SubTable_AchievementGrowthItem>().Get_Item("I");
    // Each line fills the steps up to and including its ToStepIndex: a takes 0 and 1, b takes 2
    // and 3. The line for c ends at 2, already covered, and adds none.
    EXPECT_THAT(item.termsIdList, ElementsAre("a", "a", "b", "b"));
    EXPECT_EQ(item.maxStepIndex, 4);
    // This follows the last line, while point stays with the first.
    EXPECT_EQ(item.toStepIndex, 2);
    EXPECT_EQ(item.point, 5);
    // One list entry per step would mean two billion of them, so the load refuses the value.
    EXPECT_THAT([] { LoadTables({{"AchievementGrowthItem", Tsv("Id ToStepIndex; I 2000000000")}}); },
                ThrowsMessage<TableError>(HasSubstr("line 2, column ToStepIndex")));
}

TEST(EventTables, TutorialStepsGatherUnderTheirTutorial) {
    const auto table =
        LoadTables({{"Tutorial",
                     Tsv("Id TutorialId Tirgger ButtonLock Forcus; 1 100 2 Menu,4 A/B//C; 2 200 0 _ _; 3 100 0 _ _")}});
    const auto steps = table->Get<SubTable_Tutorial>().Get_Item(100);
    // The indexing below needs both steps, so a wrong size has to end the test here.
    ASSERT_EQ(steps.size(), 2);
    EXPECT_EQ(steps[0]->trigger, eTutorialTrigger::FillBossGauge);
    EXPECT_THAT(steps[0]->buttonLockList, ElementsAre(eButtonLock::Menu, eButtonLock::Setting));
    // The empty part between two slashes is kept, but an empty cell gives an empty list.
    EXPECT_THAT(steps[0]->focus, ElementsAre("A", "B", "", "C"));
    EXPECT_TRUE(steps[1]->focus.empty());
}

}  // namespace
