/*
 * Settles arrivals into a formation's slots, and separately gives followers targets of their own.
 * Both Enter overloads go through TakeSlot, which claims a slot, binds the arrival to the target
 * on that slot's enter mover and then plays the mover. The instantiator has no slots to run out
 * of: it copies its template below its own object for each follower.
 */
#include "client/reserve/motion/JFormation.h"

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "client/game/motion/JTransNormalTimeTwoPts.h"

COMPONENT(JFormation);
COMPONENT(JTargetTransformInstantiator);

int32_t JFormation::Assign_FormationIndex() {
    const auto count = int32_t(formationItem_list.size());
    for (int32_t i = 0; i < count; ++i) {
        const int32_t index = ascendingOrder ? i : count - 1 - i;
        // The exchange marks the slot and tells whether it was free in one step. With three slots,
        // descending order and slot 2 taken, i = 0 passes over index 2 and i = 1 returns 1.
        if (!std::exchange(formationItem_list[index].isOccupied, true)) return index;
    }
    return -1;
}

void JFormation::TakeSlot(auto bindTo) {
    const int32_t index = Assign_FormationIndex();
    // Those who overflow share one target, and no mover is played for them.
    if (index < 0) return bindTo(for_FormationIndexOverflow);
    const Ref<JTransNormalTimeTwoPts> mover = formationItem_list[index].enter_DynamicDummy;
    bindTo(mover->GetComponent<JTargetTransform>());
    mover->Play();
}

void JFormation::Enter(Ref<JTargetTransform> target) {
    TakeSlot([&](Ref<JTargetTransform> slot) { target->TossTo(slot); });
}

void JFormation::Enter(Ref<JTargetTransformFollower> follower) {
    TakeSlot([&](Ref<JTargetTransform> slot) { follower->Set_JTargetTransform(slot, false); });
}

void JTargetTransformInstantiator::Instantiate(Ref<JPoolObject> pooledObject) {
    if (const auto follower = pooledObject->GetComponent<JTargetTransformFollower>()) Instantiate(follower);
}

void JTargetTransformInstantiator::Instantiate(Ref<JTargetTransformFollower> follower) {
    const Ref<GameObject> copy = ::Instantiate(template_->Object(), Object().Position(), Object().Rotation(), Object());
    copy->SetActive(true);  // originals are hidden
    follower->Set_JTargetTransform(copy->GetComponent<JTargetTransform>(), false);
    if (const Ref<IPlayable> playable = copy->GetComponent<IPlayable>(); playable && playTemplateOnInstantiate)
        playable->Play();
    onInstantiate.Raise();
}
