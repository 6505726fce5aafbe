#include "client/reserve/screens/CompGUILevelReward.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/reserve/screens/CompGUIPassTier.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Widgets.h"
#include "engine/drive/Shown.h"
#include "engine/motion/Animator.h"
#include "tests/ScreenTest.h"

namespace {

/// A reward for each even level up to 46. Its owner takes them in their order.
class LevelRewards : public ScreenTest {
protected:
    LevelRewards() {
        list->Init({.getCurRewardLevel = [this] { return rewardLevel; },
                    .getCurLevel = [this] { return level; },
                    .maxLevel = 46,
                    .hasReward = [](int32_t it) { return it % 2 == 0; },
                    .getAssetList =
                        [](int32_t it) {
                            return std::vector<std::shared_ptr<const AssetCountable>>{
                                AssetCountable::Create_Asset(AssetId::Asset_Gold, it, MyPlayerData())};
                        },
                    .onTakeButtonClicked = [this](int32_t it) { tapped = it; },
                    .isTakeReward = [this](int32_t it) { return it < rewardLevel; }});
    }

    /// Each tier's level, with * while it can be taken and - once it was.
    std::string Page(int32_t next, int32_t reached) {
        rewardLevel = next, level = reached;
        list->Refresh(CompGUILevelReward::All & ~CompGUILevelReward::ScrollToCurrentTier);
        list->Refresh(CompGUILevelReward::All);
        std::string page;
        for (const auto& tier : list->Object().GetComponentsInChildren<CompGUIPassTier>()) {
            const std::string& state = tier->normalRewardInfo.stateGroup->SelectedId();
            page += tier->needPointText->text + (state == "Takable" ? "* " : state == "Taken" ? "- " : " ");
        }
        return page;
    }

    int32_t level = 1, rewardLevel = 2, tapped = 0;
    const Ref<CompGUILevelReward> list = Build<CompGUILevelReward>();
};

TEST_F(LevelRewards, StandOnPagesOfTenLevels) {
    EXPECT_EQ(Page(2, 5), "2* 4* 6 8 10 ");
    EXPECT_EQ(Page(10, 10), "2- 4- 6- 8- 10* ");
    EXPECT_EQ(Page(12, 13), "12* 14 16 18 20 ");
    EXPECT_EQ(Page(46, 99), "42- 44- 46* ");
    EXPECT_EQ(Page(48, 99), "42- 44- 46- ");
    EXPECT_EQ(list->GetLastTierItemLevel(), 46);
}

TEST_F(LevelRewards, TurnThePageOnceItsLastIsTaken) {
    Page(8, 20);
    const auto isTurning = [&] { return list->Object().GetComponentInChildren<Animator>()->Clip() == "NextLevel"; };
    for (const int32_t taken : {8, 10}) {
        Tap("template[" + std::to_string(taken / 2 - 1) + "]/normalRewardInfo/button");
        EXPECT_EQ(tapped, taken);
        rewardLevel = taken + 2;
        list->OnTakeReward(taken, "Well done", {{AssetItemId::Gold, taken}}, {});
        EXPECT_FALSE(isTurning());
        ShownAt("confirmButton")->GetComponent<Button>()->onClick.Raise();
        Advance(0.5);
        EXPECT_EQ(isTurning(), taken == 10);
    }
}

}  // namespace
