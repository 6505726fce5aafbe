/*
 * Runs the login, the review prompt and the weekly reset on the player's data, and registers them
 * with other account actions. The prompt and the reset test their conditions first and write only
 * once these are met, so a failed run can be tried again later.
 */
#include "client/data/player/actions/Actions_Player.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/account/SubPlayerData_PeriodicReset.h"
#include "client/data/tables/Table.h"

ACTION(ActionItem_EveryHourRefresh, 1044000);
ACTION(ActionItem_LogIn, 1021000);
ACTION(ActionItem_Noti_Refresh, 1024001);
ACTION(ActionItem_ReviewRecommand, 1031000);
ACTION(ActionItem_SetUserSetting, 1090000);
ACTION(ActionItem_WeeklyReset, 1044002);

ActionResultType ActionItem_LogIn::Run(PlayerData& player) {
    auto& basic = player.Get<SubPlayerData_Basic>();
    basic.Apply_Refresh_LevelRewardNoti();
    basic.ApplyRefreshCombineLevelRewardNoti();

    Log& log = MakeLog<Log>();
    log.uid = uid;
    log.clientVersion = clientVersion;
    return Success;
}

ActionResultType ActionItem_ReviewRecommand::Run(PlayerData& player) {
    auto& basic = player.Get<SubPlayerData_Basic>();
    if (basic.usedRecommandReview) return Fail;
    // Reaching the level is enough: with 20 configured, 19 fails and 20 passes. The flag is still
    // unset after a failure here, so the player can be asked later.
    if (basic.Level() < player.table->Get_ConfigInt(ConfigId::ReviewRecommandPopupPlayerLevel)) return Fail;
    basic.usedRecommandReview = true;
    return Success;
}

ActionResultType ActionItem_WeeklyReset::Run(PlayerData& player) {
    auto& resets = player.Get<SubPlayerData_PeriodicReset>();
    if (!resets.IsPossibleWeeklyReset(actionDateTime, DayOfWeek::Sunday))
        return Refuse(failType, FailType::NotYetRefreshDayOfWeek);
    // Stores the time of this action, the same one the check was given. A refusal leaves the
    // earlier time in place.
    resets.resetWeeklyUtcTime = actionDateTime;
    return Success;
}
