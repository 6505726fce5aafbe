/*
 * Hands the answers of the New Year event to SubPlayerData_NewYearInfo. The overload is chosen by
 * the answer's type, as each takes the request only as ReqCommon and ignores it. No overload keeps
 * state or checks the answer.
 */
#include "client/net/commands/NewYearCommands.h"

#include "client/data/player/events/SubPlayerData_NewYearInfo.h"

static SubPlayerData_NewYearInfo& NewYear(PlayerData& player) { return player.Get<SubPlayerData_NewYearInfo>(); }

void RequestExecutor_NewYear(PlayerData& player, const ReqCommon&, const ResNewyearInfo& answer) {
    // The optional goes over unopened, here and in the overloads below, so the store also hears of
    // an answer that lacks its part and must deal with it.
    NewYear(player).Apply_NewyearInfoOrNotify(answer.newyearInfo);
}

void RequestExecutor_NewYear(PlayerData& player, const ReqCommon&, const ResNewyearTeamMatchInfo& answer) {
    NewYear(player).Apply_TeamBattleInfoOrNotify(answer.teamBattleInfo, true, NewYearActionType::TeamMatchInfo);
}

void RequestExecutor_NewYear(PlayerData& player, const ReqCommon&, const ResNewyearLuckyPouchInfo& answer) {
    // Unlike the info above, the action type goes along, so the store can tell which request the
    // outcome belongs to.
    NewYear(player).Apply_BagInfoOrNotify(answer.newYearBagInfo, true, NewYearActionType::LuckyPouchInfo);
}

void RequestExecutor_NewYear(PlayerData& player, const ReqCommon&, const ResNewyearLuckyPouchStart& answer) {
    NewYear(player).Apply_BagStartOrNotify(answer.newYearBagStart, NewYearActionType::LuckyPouchStart);
}

void RequestExecutor_NewYear(PlayerData& player, const ReqCommon&, const ResNewyearLuckyPouchOpen& answer) {
    NewYear(player).Apply_BagOpenOrNotify(answer.newYearBagOpen, NewYearActionType::LuckyPouchOpen);
}

void RequestExecutor_NewYear(PlayerData& player, const ReqCommon&, const ResNewyearLuckyPouchUpgrade& answer) {
    NewYear(player).Apply_BagUpgradeOrNotify(answer.newYearBagUpgrade, NewYearActionType::LuckyPouchUpgrade);
}
