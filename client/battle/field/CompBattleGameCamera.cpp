/*
 * Supplies what a camera without a scrolling ground or a cover needs: a speed of 0, also outside a
 * battle, and a hiding that merely runs its callback once the duration is over.
 */
#include "client/battle/field/CompBattleGameCamera.h"

#include "client/battle/control/CompBattleController.h"

COMPONENT(CompBattleGameCamera);

float CompBattleGameCamera::PresentGroundSpeed() {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    return battle && battle->compBattleGameCamera ? battle->compBattleGameCamera->GroundSpeed() : 0;
}

void CompBattleGameCamera::Hide_InGameOverCover(float duration, Callback<> onComplete) {
    if (onComplete) StartRoutine(DelayCall(duration, std::move(onComplete)));
}

Routine CompBattleGameCamera::DelayCall(float time, Callback<> onComplete) {
    co_await Seconds(time);
    onComplete();
}
