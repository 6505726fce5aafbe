/*
 * Plays an animation some time after its object is enabled, and lets a group stagger several of
 * these. A trigger enters itself in its group's list, and the group writes delays back into the
 * triggers there. CR_Play reads delay when its wait begins, so a later change counts from the next
 * enabling.
 */
#include "client/reserve/framework/JAnimatorTrigger.h"

#include <algorithm>

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "engine/canvas/Canvas.h"
#include "engine/motion/Animator.h"

COMPONENT(JAnimatorTrigger);
COMPONENT(JAnimatorTriggerGroup);

void JAnimatorTrigger::Refresh_Group(Ref<JAnimatorTriggerGroup> newGroup) {
    if (!newGroup) newGroup = Object().GetComponentInParent<JAnimatorTriggerGroup>(Search::AlsoInactive);
    // A trigger that stays in the same group is not taken out, so it keeps its place in the order.
    if (group && group != newGroup) group->Remove_Trigger(this);
    group = newGroup;
    _parent = Object().Parent();
    if (group) group->Add_Trigger(this);
}

void JAnimatorTrigger::OnEnable() {
    if (Object().Parent() != _parent) Refresh_Group();  // it was moved while hidden
    StartRoutine(CR_Play());
}

void JAnimatorTrigger::OnDestroy() {
    if (group) group->Remove_Trigger(this);
}

Routine JAnimatorTrigger::CR_Play() {
    const Ref<CanvasGroup> veil = inactiveBeforePlay ? AddComponentOnly<CanvasGroup>(Object()) : nullptr;
    if (veil) veil->alpha = 0;
    co_await Seconds(delay);
    if (veil) veil->alpha = 1;
    GetComponent<Animator>()->Play(stateName, {.blend = 0});
}

void JAnimatorTriggerGroup::Add_Trigger(Ref<JAnimatorTrigger> trigger) {
    if (std::ranges::count(_triggers, trigger) > 0) return;
    _triggers.push_back(trigger);
    Apply();
}

void JAnimatorTriggerGroup::Remove_Trigger(Ref<JAnimatorTrigger> trigger) { std::erase(_triggers, trigger); }

void JAnimatorTriggerGroup::Apply() {
    // Empty entries go first, so that they leave no gap in the sequence.
    std::erase(_triggers, nullptr);
    // With a delay of 0.5 and an interval of 0.2, the third trigger waits 0.5 + 2 * 0.2 = 0.9
    // seconds.
    for (size_t i = 0; i < _triggers.size(); ++i) _triggers[i]->delay = delay + float(i) * interval;
}
