/*
 * Declares the closing view of a duel, which turns either kind of ending into one display and
 * reports back through a callback.
 */
#pragma once

#include "client/ui/duel/TamerBattleState.h"
#include "engine/layout/LayoutRole.h"

class CompGUI_Item;
class Label;

/// How a duel has ended, and what it has brought.
class TamerBattleResult : public Component, public HasLayoutRole {
public:
    // Must be set before the component is enabled, since OnEnable uses it unchecked.
    std::shared_ptr<BackLock> backLock;

    void SetData(OnTamerBattleState onChangeState, const TamerBattlePacket& packet);
    void OnClickClose() { StartRoutine(CR_Close()); }

    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }
    // The back key works again as soon as the result appears. If the lock is not held, this does
    // nothing.
    void OnEnable() override { backLock->Release(); }

private:
    void SetInfo(const TamerBattleActionInfo& info);
    void SetInfo(const Network::Socket::ResTamerBattleLeaveResult& info);
    // Both SetInfo overloads end here, with the values already seen from the player's side.
    void Show(bool hasLost, int32_t wins, int32_t losses, ItemInfo reward);
    Routine CR_Close();

    Ref<GameObject> goWin, goLose, rewardGroup;
    Ref<Label> txtWinnerWinCount, txtWinnerLostCount, txtLoserWinCount, txtLoserLostCount;
    Ref<CompGUI_Item> reward;

    bool isResActionData = false;  // else a player has left
    OnTamerBattleState _onChangeState;

    FIELDS(TamerBattleResult, goWin, goLose, rewardGroup, txtWinnerWinCount, txtWinnerLostCount, txtLoserWinCount,
           txtLoserLostCount, reward);
    ACTIONS(TamerBattleResult, OnClickClose);
};
