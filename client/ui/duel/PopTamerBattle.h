#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/duel/TamerBattleState.h"

class TamerBattleGame;
class TamerBattleMatching;
class TamerBattleResult;

/// The pillow duel of two keepers: the room in which one looks for a rival, the game, and how it has ended.
class PopTamerBattle : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopTamerBattle;
    using State = TamerBattleState;

    void SetData(ResTamerBattleInfo resData);
    /// The one place where views change.
    void OnChangeState(State state, TamerBattlePacket packet);

    /// What its close button does depends on the view.
    void Close() override { OnClickClose(); }
    void OnClickClose();
    void OnAwake() override;
    void OnDisable() override;

private:
    Ref<TamerBattleMatching> matching;
    Ref<TamerBattleGame> game;
    Ref<TamerBattleResult> result;
    ResTamerBattleInfo resTamerBattleInfo;
    State curState = State::None;
    const std::shared_ptr<BackLock> _backLock = std::make_shared<BackLock>();

    FIELDS(PopTamerBattle, matching, game, result);
};
