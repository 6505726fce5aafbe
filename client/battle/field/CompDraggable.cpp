/*
 * Finds the draggable under a point and glides objects to their targets at an even speed. Enabling
 * puts a component on a list kept for each world and disabling takes it off, so the search sees
 * only enabled ones. Set_MoveTarget stores start, end and duration; Update_MoveToTarget then works
 * out the position from the game time that has passed.
 */
#include "client/battle/field/CompDraggable.h"

#include "client/battle/actors/CompActor.h"
#include "engine/math/VectorMath.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompDraggable);

namespace {

// Keeps the duration above zero when the object is already at its target, since
// Update_MoveToTarget divides by it.
constexpr float kShortestMove = 0.0001f;  // seconds

PerWorld<std::vector<CompDraggable*>> enabledCompDraggable_List;

bool IsUncommon(const CompDraggable& draggable) {
    const auto actor = draggable.GetComponent<CompActor>();
    return actor && actor->GetPartyMember() && actor->GetPartyMember()->CharacterType() == CharacterType::Uncommon;
}

/// None when it is in no touch area.
std::optional<float> DistanceTo(const CompDraggable& draggable, Vector3 point) {
    std::optional<float> nearest;
    for (const CompDraggable::TouchArea& area : draggable.touchAreaList) {
        const float distance = Distance(point, draggable.Object().Position() + area.offset);
        // The first hit is compared with itself and passes. Of two areas of radius 0.5, at
        // distances 0.4 and 0.3, the result is 0.3.
        if (distance <= area.radius && distance <= nearest.value_or(distance)) nearest = distance;
    }
    return nearest;
}

}  // namespace

void CompDraggable::OnEnable() {
    Stop_MoveToTarget();
    enabledCompDraggable_List->push_back(this);
}

void CompDraggable::OnDisable() {
    Stop_MoveToTarget();
    std::erase(*enabledCompDraggable_List, this);
}

Ref<CompDraggable> CompDraggable::Find_ClosestCompDraggable_InRadius(Vector3 fromPosition, bool excludeUncommon) {
    CompDraggable* closest = nullptr;
    float least = 0;
    for (CompDraggable* draggable : *enabledCompDraggable_List) {
        if (excludeUncommon && IsUncommon(*draggable)) continue;
        const std::optional<float> distance = DistanceTo(*draggable, fromPosition);
        if (!distance || (closest && *distance >= least)) continue;
        closest = draggable;
        least = *distance;
    }
    return closest;
}

void CompDraggable::Set_MoveTarget(Vector3 targetPosition, bool immediately) {
    if (!useMoveSpeed || immediately) {
        Object().SetLocalPosition(targetPosition);
        return Stop_MoveToTarget();
    }
    // Brings a running move up to this frame first, so that the new one starts where the object
    // should be now.
    Update_MoveToTarget();
    _moveToTargetStartedPostion = Object().LocalPosition();
    _moveToTargetPostion = targetPosition;
    _moveToTargetStartedTime = Time::Game();
    // 40 metres at a speed of 80 take half a second.
    _moveToTargetDuration =
        std::max(Distance(_moveToTargetStartedPostion, targetPosition) / moveToTargetSpeeds, kShortestMove);
    _isMovingToTarget = true;
}

void CompDraggable::Update_MoveToTarget() {
    // Set_MoveTarget and OnFrame can both come here in one frame; the second call has nothing left
    // to do.
    if (!_isMovingToTarget || !useMoveSpeed || _frameCount_Update_MoveToTarget == Time::Frame()) return;
    _frameCount_Update_MoveToTarget = Time::Frame();
    const auto elapsed = float(Time::Game() - _moveToTargetStartedTime);
    _isMovingToTarget = elapsed <= _moveToTargetDuration;
    // Past the end the share is exactly 1, so the object lands on its target and not beyond it.
    const float share = _isMovingToTarget ? elapsed / _moveToTargetDuration : 1;
    Object().SetLocalPosition(Lerp(_moveToTargetStartedPostion, _moveToTargetPostion, share));
}
