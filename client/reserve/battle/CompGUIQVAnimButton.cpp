/*
 * Hands each press and each release to the animation as a queue of two clips; without an
 * animation, both do nothing.
 */
#include "client/reserve/battle/CompGUIQVAnimButton.h"

#include "client/game/motion/QVAnimationUI.h"

COMPONENT(CompGUIQVAnimButton);

void CompGUIQVAnimButton::OnPointerDown(const Pointer&) {
    if (animation) animation->PlayQueue({pushAnim, pushIdleAnim});
}

void CompGUIQVAnimButton::OnPointerUp(const Pointer&) {
    if (animation) animation->PlayQueue({pullAnim, idleanim});
}
