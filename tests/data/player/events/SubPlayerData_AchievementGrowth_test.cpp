/*
 * Checks the growth achievements, where groups have levels and their items have steps, both read
 * from table rows that may be fewer than the levels. The first test sets an index directly in the
 * stored data and reads what the store derives from it; the second loads newer tables over
 * existing progress.
 */
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"

#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;

namespace {

class AchievementGrowth : public testing::Test {
protected:
    static TextsLoader::Texts WithItems(const std::string& rows) {
        // G has a row for each of its two levels, while Short has one row for five levels, so its
        // need of 7 serves level 3 as well.
        return {{"AchievementGrowthGroup", Tsv("Id MaxLevel NeedPoint; G 2 10; G 2 20; Short 5 7")},
                {"AchievementGrowthItem", Tsv("Id GroupId ToStepIndex TermsId Point AddPointPerStep; " + rows)}};
    }

    TestPlayer player{WithItems("I G 1 easy 5 2; I G 2 hard 5 2; Old G 0 _ 0 0; Stray Lost 0 _ 0 0")};
    SubPlayerData_AchievementGrowth& store = player.Get<SubPlayerData_AchievementGrowth>();
};

}  // namespace

TEST_F(AchievementGrowth, TheLastLevelAndStepRepeatTheOneBefore) {
    const auto atLevel = [&](std::string_view id, int32_t level) {
        store.dataGroupDic.At(id).levelIndex = level;
        return std::pair(store.GetNeedPoint(id), store.IsMaxGroupLevel(id));
    };
    EXPECT_THAT(atLevel("G", 0), FieldsAre(10, false));
    EXPECT_THAT(atLevel("G", 1), FieldsAre(20, false));
    EXPECT_THAT(atLevel("G", 2), FieldsAre(20, true));
    EXPECT_THAT(atLevel("Short", 3), FieldsAre(7, false));

    const auto atStep = [&](int32_t step) {
        store.dataItemDic.At("I").curStepIndex = step;
        return std::tuple(store.GetStepRewardPoint("I"), store.GetCurDataTermsId("I"), store.IsMaxStep("I"));
    };
    EXPECT_THAT(atStep(0), FieldsAre(5, "easy", false));
    // Step 2 pays 5 + 2 * 2 = 9. ToStepIndex is itself a step, so the item is complete only at
    // step 3, which still shows the values of step 2.
    EXPECT_THAT(atStep(2), FieldsAre(9, "hard", false));
    EXPECT_THAT(atStep(3), FieldsAre(9, "hard", true));
    EXPECT_EQ(store.GetNeedPoint("unknown") + store.GetStepRewardPoint("unknown"), 0);
}

TEST_F(AchievementGrowth, NewerTablesKeepProgressAndLeaveNothingDangling) {
    DataAchievementGrowthItem& item = store.dataItemDic.At("I");
    item.isTakeRewardList[1] = true;
    EXPECT_THAT(store.GetDataGroup("G")->groupItemList, ElementsAre(&item, store.GetDataGroupItem("Old")));

    player->AddDataFromTable(*LoadTables(WithItems("I G 4 easy 5 2; New G 0 _ 3 0")));
    // ToStepIndex 4 means five steps, 0 to 4; the list grows from three flags and the one already
    // taken stays set. The same item object is updated, so the reference from above remains valid.
    EXPECT_THAT(item.isTakeRewardList, ElementsAre(false, true, false, false, false));
    EXPECT_THAT(store.GetDataGroup("G")->groupItemList, ElementsAre(&item));
    EXPECT_TRUE(store.GetDataGroupItem("New"));
    EXPECT_EQ(store.GetStepRewardPoint("New"), 0);  // its row went with those tables
}
