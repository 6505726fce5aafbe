#pragma once

#include "client/battle/control/CompBattleController.h"

/// The battle stands still as long as it lives: a local of the routine that needs it, such as a window's request.
class BattlePause {
public:
    BattlePause() : _battle(CompBattleController::Instance()) {
        if (_battle) _battle->PauseGame(true);
    }
    BattlePause(const BattlePause&) = delete;
    ~BattlePause() {
        if (_battle) _battle->PauseGame(false);
    }

private:
    Ref<CompBattleController> _battle;
};
