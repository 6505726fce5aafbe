#include "client/battle/field/CompBattleGameCamera.h"

COMPONENT(CompBattleGameCamera);

void CompBattleGameCamera::Hide_InGameOverCover(float duration, Callback<> onComplete) {
    if (onComplete) StartRoutine(DelayCall(duration, std::move(onComplete)));
}

Routine CompBattleGameCamera::DelayCall(float time, Callback<> onComplete) {
    co_await Seconds(time);
    onComplete();
}
