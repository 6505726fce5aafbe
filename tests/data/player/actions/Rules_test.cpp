#include <gmock/gmock.h>

#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/account/SubPlayerData_Friendship.h"
#include "client/data/player/actions/Actions_Asset.h"
#include "client/data/player/actions/Actions_Battle.h"
#include "client/data/player/actions/Actions_Character.h"
#include "client/data/player/actions/Actions_Cheat.h"
#include "client/data/player/actions/Actions_Player.h"
#include "client/data/player/actions/Actions_Quest.h"
#include "client/data/player/actions/Actions_Server.h"
#include "client/data/player/actions/SubPlayerData_Action.h"
#include "client/data/player/battles/SubPlayerData_FriendlyPVP.h"
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "tests/data/player/Dragons.h"

using testing::ElementsAre;

namespace {

using enum ActionResultType;

ActionResultType Does(const TestPlayer& player, auto&& action, std::string_view utc = "2025-01-15 12:00") {
    return player.Get<SubPlayerData_Action>().Run(action, Utc(utc));
}

template <class Action> const typename Action::Log& LogOf(const Action& action) {
    return dynamic_cast<const typename Action::Log&>(*action.actionLog);
}

class DragonActions : public DragonTest {
protected:
    DragonActions() { ServerSays({.evoSetId = "ember", .level = 1, .evolution = 3, .count = 1}); }

    std::vector<int32_t> SkillLevels() const {
        std::vector<int32_t> levels;
        for (const DataSkill* skill : ember.Get_DataSkill_List()) levels.push_back(skill->Level());
        return levels;
    }
};

}  // namespace

TEST_F(DragonActions, OnlyEnabledSkillsRiseAndTheLogsOfOneSkillFold) {
    const Heard told(dragons.OnSkillLevelChanged);
    ActionLogExtension::Logs logs;
    ActionItem_Character_SkillLevelUp up;
    up.charId = "ember3";
    for (const auto& [index, result] : {std::pair(-1, Error), {3, Error}, {0, Success}, {0, Success}, {2, Success}}) {
        up.skillIndex = index;
        EXPECT_EQ(Does(player, up), result) << index;
        if (up.actionLog) logs.push_back(up.actionLog);
    }
    EXPECT_THAT(SkillLevels(), ElementsAre(2, 0, 1));
    EXPECT_EQ(told.times, 3);

    logs = ActionLogExtension::Compress(logs);
    ASSERT_EQ(logs.size(), 2);
    const auto& first = dynamic_cast<const ActionItem_Character_SkillLevelUp::Log&>(*logs[0]);
    EXPECT_EQ(std::pair(first.prevLevel, first.CurrLevel()), std::pair(0, 2));
}

TEST_F(DragonActions, ANewStageChangesMoreStatsThanAStar) {
    const Heard told(ember.OnStatChangedEvent);
    ActionItem_Character_EvolutionUp up;
    up.evoSetId = "ember";
    Does(player, up);
    up.isNew = true;
    Does(player, up);
    EXPECT_THAT(told.carried,
                ElementsAre(std::tuple("ember", ContentStatType{2}), std::tuple("ember", ContentStatType{35})));
    EXPECT_EQ(up.ChangedDragon(), &Stage("ember3"));
}

TEST_F(DragonActions, CheatsRaiseALineAndItsSkills) {
    CheatActionItem_Character_LevelUp level;
    level.charId = "ember1";
    level.addLevel = 99;
    EXPECT_EQ(Does(player, level), Success);
    EXPECT_EQ(ember.Level(), 10);
    EXPECT_EQ(Does(player, level), Fail);

    CheatActionItem_Character_SkillLevelUp line;
    line.charId = "ember1";
    line.addLevel = 2;
    CheatActionItem_Character_SkillLevelUpAll all;
    all.addLevel = 1;
    Does(player, line);
    Does(player, all);
    EXPECT_THAT(SkillLevels(), ElementsAre(3, 3, 3));
    EXPECT_EQ(brook.Get_TotalSkillLevel(), 1);
    EXPECT_EQ(player->usedCheatActionCount, 3);
}

TEST_F(DragonActions, EachCounterHasItsAction) {
    diary.Note(dragons.OnShowCharInfomation, "info");
    diary.Note(dragons.OnShowCharTotalRefund, "refund");
    CheatActionItem_FakeCombineCharacter merges;
    merges.addCount = 5;
    CheatActionItem_FakeSortie spawns;
    spawns.addCount = 7;
    Does(player, merges);
    Does(player, spawns);
    Does(player, ActionItem_Quest_ShowCharInfomation());
    Does(player, ActionItem_Quest_ShowCharTotalRefund());
    Does(player, ActionItem_Quest_ShowCharInfomation());
    EXPECT_EQ(std::tuple(dragons.commonCombineCount, dragons.commonSpawnCount, dragons.showInfomationCount,
                         dragons.showTotalRefundCount),
              std::tuple(5, 7, 2, 1));
    EXPECT_EQ(diary.Take(), "info refund info");
}

TEST(ActionRules, TheLogsOfOneServantSlotFoldIntoTheirSpan) {
    using SlotLog = ActionItem_Character_EnhanceServantSlot::Log;
    ActionLogExtension::Logs logs;
    for (const auto& [slot, level] : {std::pair(0, 3), {0, 4}, {1, 0}}) {
        const auto log = std::make_shared<SlotLog>();
        log->slotIndex = slot;
        log->prevLevel = level;
        log->currLevel = level + 1;
        logs.push_back(log);
    }
    logs.push_back(std::make_shared<ActionLog>());
    ASSERT_EQ(ActionLogExtension::Compress(logs).size(), 3);
    const auto& first = static_cast<const SlotLog&>(*logs[0]);
    EXPECT_EQ(std::pair(first.prevLevel, first.currLevel), std::pair(3, 5));
}

TEST(ActionRules, AReviewIsRecommendedOnceAndNotTooEarly) {
    for (const bool isEarly : {true, false}) {
        const std::string level = isEarly ? "2" : "1";
        const TestPlayer player({{"GameConfig", Tsv("Id Type Value; ReviewRecommandPopupPlayerLevel int " + level)}});
        EXPECT_EQ(Does(player, ActionItem_ReviewRecommand()), isEarly ? Fail : Success);
        EXPECT_EQ(player.Get<SubPlayerData_Basic>().usedRecommandReview, !isEarly);
        EXPECT_EQ(Does(player, ActionItem_ReviewRecommand()), Fail);
    }
}

TEST(ActionRules, TheWeekIsResetOnceFromLocalSunday) {
    const TestPlayer player(TextsLoader::Texts(),
                            {.createdDateTime = Utc("2025-01-15 12:00"), .createdServerUtcOffsetMin = 540});
    EXPECT_EQ(Does(player, ActionItem_WeeklyReset(), "2025-01-18 14:59"), Fail);
    EXPECT_EQ(Does(player, ActionItem_WeeklyReset(), "2025-01-18 15:00"), Success);
    EXPECT_EQ(Does(player, ActionItem_WeeklyReset(), "2025-01-25 14:59"), Fail);
}

TEST(ActionRules, FriendshipsGetTheirMissingFlagsAndLoseNone) {
    const TestPlayer player({{"Friendship", Tsv("Id RewardAssetId0 RewardAssetCount0 RewardAssetId1 RewardAssetCount1; "
                                                "new Gold 1 Gem 1; few Gold 1 Gem 1; many Gold 1 _ 0")}});
    auto& friendships = player.Get<SubPlayerData_Friendship>().dataFriendshipDic;
    friendships = {{"few", {"few", 5, {true}}}, {"many", {"many", 0, {true, true}}}};
    Does(player, ActionItem_Friendship_Init());
    Does(player, ActionItem_Friendship_Init());
    EXPECT_THAT(friendships.At("new").takenRewardList, ElementsAre(false, false));
    EXPECT_THAT(friendships.At("few").takenRewardList, ElementsAre(true, false));
    EXPECT_THAT(friendships.At("many").takenRewardList, ElementsAre(true, true));
    EXPECT_EQ(friendships.At("few").point, 5);
}

TEST(ActionRules, TheLastTwentyFriendlyFightsAreKept) {
    const TestPlayer player;
    const auto& matches = player.Get<SubPlayerData_FriendlyPVP>();
    const Heard added(matches.OnRecordAdded);
    ActionItem_FriendlyPVP_End end;
    while (++end.dataBattleRecord.battleCount <= 21) Does(player, end);
    EXPECT_EQ(matches.dataBattleRecord_List.size(), 20);
    EXPECT_EQ(matches.dataBattleRecord_List.front().battleCount, 2);
    EXPECT_EQ(added.carried.back().battleCount, 21);
}

TEST(ActionRules, AGroupOfAchievementsRisesWithEnoughPointsUpToItsLastLevel) {
    using enum ActionItem_AchievementGrowth_GroupLevelUp::FailType;
    const TestPlayer player({{"AchievementGrowthGroup", Tsv("Id MaxLevel NeedPoint; war 1 10")}});
    ActionItem_AchievementGrowth_GroupLevelUp up;
    up.groupId = "war";
    CheatActionItem_AchievementGrowthGroupPointUp points;
    points.addPoint = 5;
    Does(player, points);
    EXPECT_EQ(Does(player, up), Fail);
    EXPECT_EQ(up.failType, NotEnoughPoint);
    Does(player, points);
    EXPECT_EQ(Does(player, up), Success);
    player.Get<SubPlayerData_AchievementGrowth>().dataGroupDic.At("war").levelIndex = 1;
    EXPECT_EQ(Does(player, up), Fail);
    EXPECT_EQ(up.failType, AlreadyMaxLevel);
}

TEST(ActionRules, ADailyPaymentIsMadeOnceADay) {
    const TestPlayer player(kRealTables);
    auto& store = player.Get<SubPlayerData_DailyPay>();
    ActionItem_DailyPay_Pay pay;
    pay.dailyPayId = store.dataDailyPayDic.begin()->first;
    store.Apply_AddPayDays(pay.dailyPayId, 5, Utc("2025-01-15 12:00"));
    EXPECT_EQ(Does(player, pay, "2025-01-16 12:00"), Success);
    EXPECT_EQ(Does(player, pay, "2025-01-16 12:01"), Error);
}

TEST(ActionRules, ConsumingOneKindOfGemsEmptiesAll) {
    const TestPlayer player(kRealTables);
    auto& assets = player.Get<SubPlayerData_Asset>();
    assets.Find("Asset_GemFree")->Apply_Set(3);
    assets.Find("Asset_GemCash")->Apply_Set(4);
    ASSERT_EQ(assets.GetAssetValue("Asset_Gem"), 7);
    CheatActionItem_ConsumeAll cheat;
    cheat.assetId = "Asset_GemCash";
    Does(player, cheat);
    EXPECT_EQ(assets.GetAssetValue("Asset_Gem"), 0);
}

TEST(ActionRules, TheServersChangesLogWhatWasBefore) {
    const TestPlayer player(TextsLoader::Texts(), {.createdCountry = "JP"});
    const auto law = ServerActionItem_ChangeCreatedJapanLaw::Run(*player, {}, false);
    EXPECT_TRUE(LogOf(law).prevJapanLaw && !LogOf(law).currJapanLaw && player->IsJapanLaw());

    player->nickname = "Rude";
    const auto rename = ServerActionItem_Nickname_ByAdmin::Run(*player, Utc("2025-01-15 12:00"), "Kind", "op", "rules");
    EXPECT_EQ(std::tuple(LogOf(rename).prevNickname, LogOf(rename).adminId, player->nickname),
              std::tuple("Rude", "op", "Kind"));
    EXPECT_EQ(LogOf(rename).createdUtcTime, Utc("2025-01-15 12:00"));
}
