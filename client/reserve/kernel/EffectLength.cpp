/*
 * Sets beam length and hit effect from the z distance to the target each frame.
 */
#include "client/reserve/kernel/EffectLength.h"

#include "engine/Effect.h"

COMPONENT(EffectLength);

void EffectLength::OnFrame() {
    if (!targetObject) return;
    distance = targetObject->Position().z - Object().Position().z;
    // A target at z 10 seen from z 4 gives distance 6 and scale 3.
    for (const Ref<Effect>& beam : renderer) beam->lengthScale = distance * 0.5f;
    if (!useHitPointEffect) return;
    hitPointEffectPosition.z = distance;
    hitPointEffect->SetPosition(hitPointEffectPosition);
}
