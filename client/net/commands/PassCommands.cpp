/*
 * Brings the answers about the side-by-side event passes into SubPlayerData_EventPass and then
 * refreshes JNoti. Parts that an answer lacks are either skipped here or passed on as empty
 * optionals for the store to judge. The refresh comes last, so that it sees the new state.
 */
#include "client/net/commands/PassCommands.h"

#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"

std::optional<MultiEventPassDetailDto> ResMultiEventPassInfo::Detail() const {
    // Without passInfo the other fields belong to no known pass, so none of them is handed on.
    if (!passInfo) return std::nullopt;
    return MultiEventPassDetailDto{.passInfo = *passInfo,
                                   .normalPass = normalPass,
                                   .premiumPass_1 = premiumPass_1,
                                   .premiumPass_2 = premiumPass_2,
                                   .point = point,
                                   .isPremium_1 = isPremium_1,
                                   .isPremium_2 = isPremium_2,
                                   .daily = daily,
                                   .redDot = redDot};
}

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon&, const ResMultiEventPassList& answer) {
    auto& passes = player.Get<SubPlayerData_EventPass>();
    // An absent list leaves the store's passes alone, while a present but empty list is applied.
    if (answer.passList) passes.Apply_MultiPassList(*answer.passList);
    if (answer.multiEventPassRedDotInfo) passes.Apply_MultiPassRedDotInfo(*answer.multiEventPassRedDotInfo);
    // Raised even if both parts were absent, so whoever waits for the list learns that the request
    // has ended.
    passes.NotifyEventPassAction(EventPassActionType::List, ActionPhase::AfterReceive);
    JNoti::Refresh();
}

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon&, const ResMultiEventPassInfo& answer) {
    auto& passes = player.Get<SubPlayerData_EventPass>();
    // Applied before the detail, so whoever reacts to the detail finds the new red dots in place.
    if (answer.multiEventPassRedDotInfo) passes.Apply_MultiPassRedDotInfo(*answer.multiEventPassRedDotInfo);
    passes.Apply_MultiPassInfoOrNotify(answer.Detail(), EventPassActionType::Info);
    JNoti::Refresh();
}

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon&, const ResMultiEventPassUpdate& answer) {
    auto& passes = player.Get<SubPlayerData_EventPass>();
    passes.Apply_MultiPassProgress(answer.passId, answer.point, answer.normalPass, answer.premiumPass_1,
                                   answer.premiumPass_2, answer.questInfo, answer.redDot);
    JNoti::Refresh();
}
