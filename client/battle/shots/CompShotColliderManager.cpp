/*
 * Runs the collision pass of a battle over a list of the enabled shot colliders. For each it has
 * the way worked out, gathers the living targets it touches, raises onCollision and then notes the
 * place from which the next pass measures. Handlers may enable and disable colliders meanwhile:
 * leaving only empties a slot, joining only appends, and the gaps are closed at the start of the
 * next pass.
 */
#include "client/battle/shots/CompShotColliderManager.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompCollider.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompShotColliderManager, BattleOrder::kCollision);

namespace {

PerWorld<Ref<CompShotColliderManager>> shotColliderManager;

}  // namespace

Ref<CompShotColliderManager> CompShotColliderManager::Instance() { return *shotColliderManager; }

void CompShotColliderManager::OnAwake() {
    if (Instance()) return Destroy(Object());
    *shotColliderManager = this;
}

void CompShotColliderManager::AddShotCollider(CompShotCollider& collider) {
    collider._shotColliderListIndex = _shotColliderList.size();
    _shotColliderList.push_back(&collider);
}

void CompShotColliderManager::RemoveShotCollider(CompShotCollider& collider) {
    const size_t place = collider._shotColliderListIndex;  // in the list of the last battle, if it is older than this
    if (place < _shotColliderList.size() && _shotColliderList[place] == &collider) _shotColliderList[place] = nullptr;
}

void CompShotColliderManager::CloseGaps() {
    size_t count = 0;
    for (CompShotCollider* collider : _shotColliderList) {
        if (!collider) continue;
        collider->_shotColliderListIndex = count;
        // Slides the rest down in order: of A, null, B, B goes from place 2 to 1. The count never
        // passes the slot being read, so nothing unread is overwritten.
        _shotColliderList[count++] = collider;
    }
    _shotColliderList.resize(count);
}

/// What a hit lets go leaves a gap, and what it launches is tested from the next frame on.
void CompShotColliderManager::OnFrame() {
    CloseGaps();
    // Fixed before the loop, and slots are read by index, because a handler may append and so move
    // the list's storage.
    const size_t count = _shotColliderList.size();
    for (size_t i = 0; i < count; ++i) {
        CompShotCollider* collider = _shotColliderList[i];
        if (!collider || !collider->_compCollider) continue;
        collider->Calc_CachingValues();
        FindTouched(*collider);
        if (!_touched.empty()) collider->onCollision.RaiseGuarded(_touched);
        // The slot is asked again, not the pointer: a collider that left during the event has
        // forgotten its last place and must not get a new one.
        if (_shotColliderList[i]) collider->_prevPosition = collider->_compCollider->Object().Position();
    }
}

void CompShotColliderManager::FindTouched(const CompShotCollider& collider) {
    _touched.clear();
    const Ref<CompBeHittableManager> targets = CompBeHittableManager::Instance();
    if (!targets) return;
    const CompBeHittableManager::Side& side = targets->GetSide(collider.targetAlly);
    const float centre = collider._centerPosBetweenPrevPosAndCurrPos.z;
    side.columns.VisitNear(centre, collider._centerPosCircleRadius, [&](uint32_t index) {
        const CompBeHittableManager::Circle& circle = side.circles[index];
        const float distance = collider.IsCollision(circle.position, circle.radius);
        if (distance == CompShotCollider::Not_Collisioned) return;
        const Ref<CompBeHittable>& target = side.targets[circle.target];
        // Compares with the last entry only, which relies on a target's circles being visited one
        // after another.
        if (!_touched.empty() && _touched.back().hitCompBeHittable == target) return;
        if (!target || target->AliveStatus() != AliveStatus::Alive) return;
        _touched.push_back({distance, target, target->Get_CompCollider_List()[circle.index],
                            QVCommon::GetDirection3D(*collider._prevPosition, circle.position)});
    });
}
