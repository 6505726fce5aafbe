/*
 * Plays reward shows step by step on the test's clock and checks what is visible at chosen
 * moments. Each show is built, given its assets and started, then time is advanced past its
 * delays. The two flying shows get small templates with set speeds or delays so that the moments
 * can be foretold, and both are played more than once to prove that a show leaves nothing behind
 * for the next.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/reserve/screens/CompGUIGetReturnReward.h"
#include "client/reserve/screens/CompGUIPopCategoryReward.h"
#include "client/reserve/screens/SmallRewardPopups.h"
#include "client/ui/windows/CompGUIGetBossReward.h"
#include "tests/ScreenTest.h"

namespace {

using RewardShows = ScreenTest;
using CategoryType = CompGUIPopCategoryReward::CategoryType;

TEST_F(RewardShows, ListAStagesRewardsByCategoryAndFade) {
    const auto give = [](const char* id, int32_t count) {
        return AssetCountable::Create_Asset(id, count, MyPlayerData());
    };
    const Ref<CompGUIPopCategoryReward> pop = Build<CompGUIPopCategoryReward>();
    pop->Set({{CategoryType::Normal, {give("Asset_Gold", 500), give("Asset_GemFree", 5), give("Asset_BraveStone", 2)}},
              {CategoryType::FirstClear, {give("Asset_GemFree", 50)}}},
             12);
    pop->Show();
    // At 0.4 seconds both categories stand but no reward does. At 0.7 each category has its first
    // reward, and the second of the normal ones is still to come.
    Do("advance 0.4");
    EXPECT_TRUE(IsShown("compCategoryElementGroup/template[1]"));
    EXPECT_FALSE(IsShown("rewards/template[0]"));
    Do("advance 0.3");
    EXPECT_TRUE(IsShown("template[0]/rewards/template[0]") && IsShown("template[1]/rewards/template[0]"));
    EXPECT_FALSE(IsShown("template[0]/rewards/template[1]"));
    Do("advance 0.5");
    SavePictures("stage_rewards");
    // Nobody closes the popup; it has to go by itself within this time.
    Do("advance 4");
    EXPECT_FALSE(pop->Object().IsActive());
}

/// With a remainder, which the last one brings.
TEST_F(RewardShows, RainDownAndAreCountedOneByOne) {
    const Ref<CompGUIGetReturnReward> rain = Build<CompGUIGetReturnReward>(R"(
  moveSpeedMin = 2000
  moveSpeedMax = 2000
  createDuration = 0.3
  onDestroyEnd = false
  dock
    at = 0 0 40 40
  gem : Image hidden
    picture = icon/gem
    size = 40 40
  counter
    countText : Label
  rewardAssetItemList.0.assetId = Asset_GemFree
  rewardAssetItemList.0.prefab = gem
  rewardAssetItemList.0.dockRt = dock
  rewardAssetItemList.0.assetLayOutObject = counter
  rewardAssetItemList.0.countText = countText
  rewardAssetItemList.0.createCount = 3
  rewardAssetItemList.0.createDelayMax = 0.1
)");
    const int64_t has = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue("Asset_GemFree");
    // 100 shared among three gems gives 33 to each of the first two and 34 to the last.
    rain->SetData({AssetCountable::Create_Asset("Asset_GemFree", 100, MyPlayerData())});
    // The player already owns the reward, so the counter starts 100 below the holding and climbs
    // to it.
    EXPECT_EQ(TextOf("countText"), FormatValue(has - 100, "N0"));
    rain->Play();
    Do("advance 3");
    EXPECT_EQ(TextOf("countText"), FormatValue(has, "N0"));

    rain->Play();
    Do("advance 1.7");
    // A new start in the middle of the old one must neither add the gems twice nor lose some: the
    // counter ends at the same holding.
    rain->Play();  // while the last one is being cleared away
    Do("advance 3");
    EXPECT_EQ(TextOf("countText"), FormatValue(has, "N0"));
}

/// Of a pool of two. The third finds nobody, and the next show finds them all back.
TEST_F(RewardShows, FlyToTheirCounterOneAfterAnother) {
    const Ref<CompGUIGetBossReward> show = Build<CompGUIGetBossReward>(R"(
  createPoint
    at = 0 0 40 40
  dock
    at = 400 0 40 40
  effectAreaTransform
  gem : CompGUIGetReward hidden
    size = 40 40
  rewardAssetItemList x1
  rewardAssetItemList.assetId = Asset_GemFree
  rewardAssetItemList.prefab = gem
  rewardAssetItemList.dockRt = dock
  rewardAssetItemList.createCount = 2
  rewardAssetItemList.createDelayMin = 0.1
  rewardAssetItemList.createDelayMax = 0.1
)");
    const auto gems = AssetCountable::Create_Asset("Asset_GemFree", 100, MyPlayerData());
    // The hidden gem that serves as the pattern also carries this component. The expected 0 shows
    // that hidden ones are not counted.
    const auto flying = [&] { return show->Object().GetComponentsInChildren<CompGUIGetReward>().size(); };
    int32_t ends = 0;
    for (int32_t round = 1; round <= 2; ++round) {
        // Asks for three gems where the template creates two.
        show->SetData(gems, 3);
        show->Play({show, [&] { ++ends; }});
        Do("advance 0.3");
        EXPECT_EQ(flying(), 2);
        Do("advance 1");
        EXPECT_EQ(flying(), 0);
        // Each round must report its end exactly once, so the sum equals the round's number.
        EXPECT_EQ(ends, round);
    }
    // Given as a list and without a number of gems, the same reward sends none flying, even after
    // the 0.1 second delay.
    show->SetData(AssetList{gems});
    show->Play();
    Do("advance 0.2");
    EXPECT_EQ(flying(), 0);
}

TEST_F(RewardShows, OfAComebackNeedATicket) {
    Build<CompGUIPopComebackReward>("\n  comebackTicketId = Asset_SlotTicket\n  OnDoubleComebackButtonClicked = none");
    auto& tickets = *ChangePlayerData().Get<SubPlayerData_Asset>().Find("Asset_SlotTicket");
    // The popup stays open throughout, so it has to notice both the ticket's arrival and its loss.
    // One of the two panels is shown at a time.
    for (const int32_t count : {0, 1, 0}) {
        tickets.Apply_Set(count);
        Advance(0.1);
        EXPECT_EQ(IsShown("comebackButtonPanel"), count > 0);
        EXPECT_EQ(IsShown("coolTimePanel"), count == 0);
    }
}

TEST_F(RewardShows, OfARelicShowTheLastAndGoWhenTheyHaveFaded) {
    const auto relic = Build<CompGUIPopRewardHalidom>();
    const auto fade = relic->Object().AddComponent<CanvasGroup>();
    relic->Set({AssetCountable::Create_Asset("Asset_Gold", 500, MyPlayerData()),
                AssetCountable::Create_Asset("Asset_GemFree", 5, MyPlayerData())});
    // Two rewards were handed over, and the text is that of the second.
    EXPECT_EQ(TextOf("countTmpText"), "5");
    // Stands in for a finished fade: the popup watches the alpha and switches itself off once it
    // is 0.
    fade->alpha = 0;
    Advance(0.1);
    EXPECT_FALSE(relic->Object().IsActive());
}

}  // namespace
