/*
 * Shows how the duel ended and leads back to matching. SetData accepts either a last round's
 * result or a notice that a player left, and both SetInfo overloads reduce it to the same outcome,
 * counts and reward for Show. CR_Close fetches fresh data before it changes the view.
 */
#include "client/ui/duel/TamerBattleResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(TamerBattleResult);

void TamerBattleResult::SetData(OnTamerBattleState onChangeState, const TamerBattlePacket& packet) {
    _onChangeState = std::move(onChangeState);
    if (const auto action = std::dynamic_pointer_cast<const RenewResTamerBattleAction>(packet)) {
        isResActionData = true;
        SetInfo(action->message);
    } else if (const auto leave = std::dynamic_pointer_cast<const RenewResTamerBattleLeaveResult>(packet)) {
        isResActionData = false;
        SetInfo(leave->message);
    }
}

void TamerBattleResult::SetInfo(const TamerBattleActionInfo& info) {
    const bool isFirst = MyPlayerData().uid == info.p1Uid;
    const int32_t outcome = isFirst ? info.p1ResultType : info.p2ResultType;
    // Only Lose counts as lost, so Leave is shown on the winning side.
    Show(outcome == int32_t(TamerBattleActionResultType::Lose), isFirst ? info.p1WinCount : info.p2WinCount,
         isFirst ? info.p1LoseCount : info.p2LoseCount, {info.rewardId, info.rewardValue});
}

void TamerBattleResult::SetInfo(const Network::Socket::ResTamerBattleLeaveResult& info) {
    Show(info.resultType == int32_t(TamerBattleActionResultType::Lose), info.winCount, info.loseCount,
         {info.rewardId, info.rewardValue});
}

// Fills the labels of both groups, though one is hidden. The free Show needs its :: here, because
// this member hides it.
void TamerBattleResult::Show(bool hasLost, int32_t wins, int32_t losses, ItemInfo won) {
    ::Show(goWin, !hasLost);
    ::Show(goLose, hasLost);
    txtWinnerWinCount->text = txtLoserWinCount->text = FormatValue(wins);
    txtWinnerLostCount->text = txtLoserLostCount->text = FormatValue(losses);
    const bool hasReward = !hasLost && won.itemId > 0;
    ::Show(rewardGroup, hasReward);
    if (hasReward) reward->Set(won);
}

Routine TamerBattleResult::CR_Close() {
    const auto answer = co_await Ask<PacketEnum::TamerBattleInfo>();
    // On failure the result stays open, and he can press close again.
    if (!answer) co_return;
    CompGUIAssetItem::RefreshAll();
    _onChangeState(TamerBattleState::Matching, std::make_shared<RenewResTamerBattleInfo>(*answer));
}
