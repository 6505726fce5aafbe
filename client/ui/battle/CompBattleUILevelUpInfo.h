#pragma once

#include "client/battle/control/BattleListener.h"

class Animator;
class Label;

/// Says that the player has gained a level, and how fast he has won the stage.
class CompBattleUILevelUpInfo : public BattleListener<BattleEventOrder::kInterface>,
                                public IBattleControllerEvent_OnAwake,
                                public IBattleControllerEvent_OnStageSuccess {
public:
    /// Nothing unless his level has changed since the last time.
    void Show_LevelUpMessage();
    void Close();

    void OnBattleAwake() override;
    void OnStageSuccess(int32_t) override { Show_LevelUpMessage(); }

private:
    Routine CR_Close();

    Ref<Animator> message;  // shown by its clip Show, and put away by Hide
    Ref<Label> clearTimeText, messageText;
    float MaintainTime = 2;  // seconds
    bool _isOnAppliedLevel = false;
    RoutineHandle _closing;

    FIELDS(CompBattleUILevelUpInfo, message, clearTimeText, messageText, MaintainTime);
};
