/*
 * Holds the input, waits until there is a battle, and pauses it while the panel hides.
 */
#include "client/ui/missions/TakeAll.h"

#include "client/battle/control/BattlePause.h"
#include "client/ui/framework/Screen.h"

Routine CR_TakeAll(Ref<GameObject> panel) {
    const InputHold hold("TakeAll");
    co_await Until([] { return bool(CompBattleController::Instance()); });
    const BattlePause pause;
    Hide(panel);
}
