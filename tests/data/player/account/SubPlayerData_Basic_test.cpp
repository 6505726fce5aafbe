/*
 * Checks the account's two ladders of rewards, the goddess level and the combine level. Tables say
 * which levels carry a reward, and the store keeps what has been taken and announces each step
 * through events. Levels are written in through XML or earned with points, and the tests then
 * follow which reward comes next.
 */
#include "client/data/player/account/SubPlayerData_Basic.h"

#include "client/data/player/goods/AssetCountable.h"
#include "engine/formats/Xml.h"
#include "tests/Game.h"

using testing::ElementsAre;

namespace {

const std::string kLevels = Tsv("GoddessLevel RewardRandomBoxId; 1 _; 2 box; 5 box; 9 box; 20 _");

/// No operation raises the level.
void ReadLevel(SubPlayerData_Basic& basic, int32_t level) {
    ASSERT_TRUE(FromXml(Format("<SubPlayerData_Basic><_level>{0}</_level></SubPlayerData_Basic>", {level}), basic));
}

}  // namespace

TEST(SubPlayerData_Basic, LevelRewardsAreTakenInTurnOnceReached) {
    const TestPlayer player({{"GoddessLevel", kLevels}});
    auto& basic = player.Get<SubPlayerData_Basic>();
    Heard taken(basic.OnApplied_TakeLevelReward);
    const auto takeAllAt = [&](int32_t level) {
        ReadLevel(basic, level);
        std::vector<int32_t> next;
        while (basic.Apply_Confirm_TakeCurrentReward()) next.push_back(basic.CurrentRewardLevel());
        return next;
    };

    EXPECT_THAT(takeAllAt(1), ElementsAre());
    // At level 5 the rewards of 2 and 5 are taken, and the one of 9 waits.
    EXPECT_THAT(takeAllAt(5), ElementsAre(5, 9));
    // After the last reward, at 9, the next level is simply one higher.
    EXPECT_THAT(takeAllAt(15), ElementsAre(10));
    EXPECT_EQ(taken.times, 3);

    basic.Contract_Data();
    EXPECT_EQ(basic.CurrentRewardLevel(), INT32_MAX);
    basic.Cache_CurrentRewardLevel();
    // One past the table's last row, 20, though that row has no reward.
    EXPECT_EQ(basic.CurrentRewardLevel(), 21);
}

TEST(SubPlayerData_Basic, NewerTablesAddAndRemoveRewardsButKeepWhatIsTaken) {
    const TestPlayer player({{"GoddessLevel", kLevels}});
    auto& basic = player.Get<SubPlayerData_Basic>();
    basic.isTakeReward_Dic[2] = basic.isTakeReward_Dic[5] = true;
    player->AddDataFromTable(*LoadTables({{"GoddessLevel", Tsv("GoddessLevel RewardRandomBoxId; 2 a; 3 a; 5 _")}}));
    // Level 5 goes because its row has lost the box, while 9 stays although the new table doesn't
    // mention it.
    EXPECT_THAT(basic.isTakeReward_Dic, ElementsAre(std::pair(2, true), std::pair(9, false), std::pair(3, false)));
}

TEST(SubPlayerData_Basic, MergesRaiseTheCombineLevel) {
    const TestPlayer player(
        {{"CharCombineLevel",
          Tsv("LevelId NeedPoint RewardAssetId RewardAssetCount; 1 0 _ 0; 2 100 Gold 7; 4 300 _ 0")},
         {"CharCombinePoint", Tsv("Id Point; ember 99; dragon_common_09x10 1; giant 500")},
         {"AssetMoney", "AssetId\nGold\n"}});
    auto& basic = player.Get<SubPlayerData_Basic>();
    Heard levelUps(basic.OnCombineLevelUp);

    basic.Apply_AddCombinePoint("ember", "ember");
    // An unknown id adds nothing, so the points stay at 99, one short of level 2.
    basic.Apply_AddCombinePoint("lost", "lost");
    EXPECT_EQ(basic.combineLevel, 1);
    EXPECT_FALSE(basic.IsEnoughCombineLevelForTakeReward());
    // The second id brings the points: 99 + 99 = 198. The giant's 500 would have led straight to
    // level 4.
    basic.Apply_AddCombinePoint("giant", "ember");
    EXPECT_EQ(basic.combineLevel, 2);
    EXPECT_TRUE(basic.IsEnoughCombineLevelForTakeReward() && !basic.IsAllCombineRewardTaken());
    basic.Apply_AddCombinePoint("giant", "giant");
    EXPECT_EQ(basic.combineLevel, 4);
    // The jump from 2 to 4 is told once.
    EXPECT_EQ(levelUps.times, 2);

    EXPECT_EQ(AsCountable(basic.GetCombineLevelRewardAssetList(2).at(0).get())->Count(), 7);
    EXPECT_TRUE(basic.GetCombineLevelRewardAssetList(1).empty() && basic.GetCombineLevelRewardAssetList(3).empty());
}
