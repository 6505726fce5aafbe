/*
 * Levels up achievement groups, counts how often dragon information and total refunds are shown,
 * and logs a taken quest reward. Each Run works on one sub-store of the player, except the quest
 * reward, which leaves the player's data untouched and writes just a log.
 */
#include "client/data/player/actions/Actions_Quest.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"

ACTION(ActionItem_AchievementGrowth_GroupLevelUp, 1200001);
ACTION(ActionItem_Dialogue_End, 1050000);
ACTION(ActionItem_Pass_OnlinePassPointUp, 1027006);
ACTION(ActionItem_Quest_ShowCharInfomation, 1029001);
ACTION(ActionItem_Quest_ShowCharTotalRefund, 1029002);
ACTION(ActionItem_Quest_TakeReward, 1028000);
ACTION(ActionItem_SpecialMission_Refresh, 1100001);
ACTION(ActionItem_SynopsisEnd, 1300002);
ACTION(ActionItem_WeeklyQuest_Reset, 1070000);

ActionResultType ActionItem_AchievementGrowth_GroupLevelUp::Run(PlayerData& player) {
    auto& store = player.Get<SubPlayerData_AchievementGrowth>();
    const DataAchievementGrowthGroup* group = store.GetDataGroup(groupId);
    if (!group) return Error;
    // Asked before the points, so a group at its top level gets this reason however few points it
    // has.
    if (store.IsMaxGroupLevel(groupId)) return Refuse(failType, FailType::AlreadyMaxLevel);
    // Having exactly the needed points is enough: with 100 needed, 99 is refused and 100 passes.
    if (group->curPoint < store.GetCurNeedPointToLevelUp(groupId)) return Refuse(failType, FailType::NotEnoughPoint);
    store.ApplyGroupLevelUp(groupId, levelUpWithAllPoints);
    return Success;
}

ActionResultType ActionItem_Quest_ShowCharInfomation::Run(PlayerData& player) {
    auto& dragons = player.Get<SubPlayerData_Character>();
    // Counted before the call below, so code that reacts to it can read the new count.
    ++dragons.showInfomationCount;
    dragons.InvokeShowCharInfomation();
    return Success;
}

ActionResultType ActionItem_Quest_ShowCharTotalRefund::Run(PlayerData& player) {
    auto& dragons = player.Get<SubPlayerData_Character>();
    ++dragons.showTotalRefundCount;
    dragons.InvokeShowCharTotalRefund();
    return Success;
}

ActionResultType ActionItem_Quest_TakeReward::Run(PlayerData&) {
    Log& log = MakeLog<Log>();
    log.questId = questId;
    // The step is fixed at 1 and is not looked up from the quest.
    log.step = 1;
    return Success;
}
