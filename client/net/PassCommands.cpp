/*
 * Applies the answers about event passes to SubPlayerData_EventPass; the type of the answer picks
 * the overload. The list and the details of one pass come in optional parts, while an update
 * brings progress for the pass it names. Each executor refreshes JNoti last, when the new data is
 * in place.
 */
#include "client/net/PassCommands.h"

#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/SubPlayerData_EventPass.h"

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon&, const ResMultiEventPassList& answer) {
    auto& passes = player.Get<SubPlayerData_EventPass>();
    // A missing part leaves the stored one as it is.
    if (answer.passList) passes.Apply_MultiPassList(*answer.passList);
    if (answer.multiEventPassRedDotInfo) passes.Apply_MultiPassRedDotInfo(*answer.multiEventPassRedDotInfo);
    // Sent even when the answer held no list, so whoever waits for this action isn't left hanging.
    passes.NotifyEventPassAction(EventPassActionType::List, ActionPhase::AfterReceive);
    JNoti::Refresh();
}

// Without passInfo there is no detail at all, even if the answer fills other fields. The
// designated initializers must keep the order in which the struct declares its members.
static std::optional<MultiEventPassDetailDto> DetailOf(const ResMultiEventPassInfo& answer) {
    if (!answer.passInfo) return std::nullopt;
    return MultiEventPassDetailDto{.passInfo = *answer.passInfo,
                                   .normalPass = answer.normalPass,
                                   .premiumPass_1 = answer.premiumPass_1,
                                   .premiumPass_2 = answer.premiumPass_2,
                                   .point = answer.point,
                                   .isPremium_1 = answer.isPremium_1,
                                   .isPremium_2 = answer.isPremium_2,
                                   .daily = answer.daily,
                                   .redDot = answer.redDot};
}

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon&, const ResMultiEventPassInfo& answer) {
    auto& passes = player.Get<SubPlayerData_EventPass>();
    if (answer.multiEventPassRedDotInfo) passes.Apply_MultiPassRedDotInfo(*answer.multiEventPassRedDotInfo);
    // Called without a detail too: the method then gets nullopt along with the action type, so the
    // case isn't dropped here.
    passes.Apply_MultiPassInfoOrNotify(DetailOf(answer), EventPassActionType::Info);
    JNoti::Refresh();
}

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon&, const ResMultiEventPassUpdate& answer) {
    auto& passes = player.Get<SubPlayerData_EventPass>();
    passes.Apply_MultiPassProgress(answer.passId, answer.point, answer.normalPass, answer.premiumPass_1,
                                   answer.premiumPass_2, answer.questInfo, answer.redDot);
    JNoti::Refresh();
}
