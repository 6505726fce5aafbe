/*
 * Queues the push animations on press, and the pull and idle ones on release, if an animation is
 * set.
 */
#include "client/battle/field/CompGUIQVAnimButton.h"

#include "client/battle/field/QVAnimationUI.h"

COMPONENT(CompGUIQVAnimButton);

void CompGUIQVAnimButton::OnPointerDown(const Pointer&) {
    if (animation) animation->PlayQueue({pushAnim, pushIdleAnim});
}

void CompGUIQVAnimButton::OnPointerUp(const Pointer&) {
    if (animation) animation->PlayQueue({pullAnim, idleanim});
}
