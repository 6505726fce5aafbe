/*
 * Hands both AccumPayment answers to the player's store. The overloads share a name and are told
 * apart by the answer's type, the action type tells the store which of them came, and JNoti is
 * refreshed after the store has been updated.
 */
#include "client/net/commands/AccumPaymentCommands.h"

#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/events/SubPlayerData_AccumPaymentInfo.h"

void RequestExecutor_AccumPayment(PlayerData& player, const ReqCommon&, const ResAccumpaymentInfo& answer) {
    auto& payments = player.Get<SubPlayerData_AccumPaymentInfo>();
    // The optional goes over as it came, so the store has to deal with an absent one.
    payments.Apply_AccumPaymentInfoOrNotify(answer.accumPaymentEventInfo, AccumPaymentActionType::Info);
    JNoti::Refresh();
}

void RequestExecutor_AccumPayment(PlayerData& player, const ReqCommon&, const ResAccumpaymentReward& answer) {
    auto& payments = player.Get<SubPlayerData_AccumPaymentInfo>();
    payments.Apply_AccumPaymentRewardOrNotify(answer.accumPaymentReward, AccumPaymentActionType::Reward);
    JNoti::Refresh();
}
