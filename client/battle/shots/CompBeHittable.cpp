/*
 * Decides when a target is in the manager's registry. OnFrame registers it once it is alive and in
 * the valid area; disabling, reappearing or disappearing takes it out again. The uid tells whether
 * it is registered, while _isInEnabledDone keeps OnFrame from registering it twice.
 */
#include "client/battle/shots/CompBeHittable.h"

#include <algorithm>

#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompCollider.h"
#include "client/game/motion/JMaterial_ColorAnimation.h"

// One step before the manager's own order, so that a target registered in OnFrame can be listed in
// the same frame.
COMPONENT(CompBeHittable, BattleOrder::kHitTargets - 1);

void CompBeHittable::OnAwake() {
    _compActor = Object().GetComponentInParent<CompActor>(Search::AlsoInactive);
    _compCollider_List = Object().GetComponentsInChildren<CompCollider>(Search::AlsoInactive);
    if (hitMaterialEffect) hitMaterialEffect->dontUsePlayOnEnable = true;
}

void CompBeHittable::OnDisable() {
    Leave();
    if (jTargetTransform) jTargetTransform->Lost();
}

/// It may be registered again as soon as it can be hit.
void CompBeHittable::Leave() {
    RemoveFromRegistry();
    _isInEnabledDone = false;
}

void CompBeHittable::RemoveFromRegistry() {
    if (_compBeHittableUid == CompBeHittableUid::None) return;
    // The manager may already be gone; the uid is cleared all the same.
    if (const auto manager = CompBeHittableManager::Instance()) manager->RemoveBeHittableDic(*this);
    _compBeHittableUid = CompBeHittableUid::None;
}

void CompBeHittable::SetAliveStatus(::AliveStatus status) {
    _aliveStatus = status;
    // A fallen dragon that is healed appears anew without having left its object.
    if (status == AliveStatus::Appearing) Leave();
    // Unlike Leave, this keeps _isInEnabledDone set, so a disappearing target isn't registered
    // again.
    if (status == AliveStatus::Disappearing || status == AliveStatus::Disappeared) RemoveFromRegistry();
}

void CompBeHittable::OnFrame() {
    if (_isInEnabledDone || _aliveStatus != AliveStatus::Alive) return;
    const auto manager = CompBeHittableManager::Instance();
    // An empty reference counts as valid, so it can't hold back the rest.
    const auto isValid = [](const Ref<CompCollider>& collider) { return !collider || collider->IsInValidArea(); };
    // Nothing is marked as done here, so the next frame tries again.
    if (!manager || !std::ranges::all_of(_compCollider_List, isValid)) return;
    manager->AddEnableCompBeHittableList(*this);
    _isInEnabledDone = true;
}
