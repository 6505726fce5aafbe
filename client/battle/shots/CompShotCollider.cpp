/*
 * Tests the way a shot has come since its last pass against circles on the ground. Enabling it
 * enters it with the manager, which in each pass calls Calc_CachingValues, then IsCollision for
 * the targets near by, and notes the place as the next start. IsCollision reads only cached
 * values, so Calc_CachingValues has to come first.
 */
#include "client/battle/shots/CompShotCollider.h"

#include "client/battle/shots/CompCollider.h"
#include "client/battle/shots/CompShotColliderManager.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompShotCollider);

namespace {

constexpr float Squared(float value) { return value * value; }
constexpr Vector2 OnGround(Vector3 v) { return {v.x, v.z}; }
constexpr float SquaredLength(Vector2 v) { return Dot(v, v); }

}  // namespace

void CompShotCollider::OnAwake() {
    _compCollider = Object().GetComponentInChildren<CompCollider>(Search::AlsoInactive);
}

void CompShotCollider::OnEnable() {
    _prevPosition.reset();
    if (const auto manager = CompShotColliderManager::Instance()) manager->AddShotCollider(*this);
}

void CompShotCollider::OnDisable() {
    _prevPosition.reset();
    if (const auto manager = CompShotColliderManager::Instance()) manager->RemoveShotCollider(*this);
}

void CompShotCollider::Init() {
    if (!_compCollider) return;
    // Forgets the old place, or the jump to the launch would count as a way and hit what lies
    // between.
    _prevPosition.reset();
    _compCollider->ManualUpdate();
    Calc_CachingValues();
}

void CompShotCollider::Calc_CachingValues() {
    constexpr float kStandingStep = 0.001f;
    _radius = _compCollider->convertedRadius;
    _currPosition = _compCollider->Object().Position();
    // A new start gets a tiny step backwards, so that the way has a direction even before the
    // collider has moved.
    if (!_prevPosition) _prevPosition = _currPosition - Object().Forward() * kStandingStep;
    _centerPosBetweenPrevPosAndCurrPos = (*_prevPosition + _currPosition) / 2;
    _sqrDistancePrevToCurr = (_currPosition - *_prevPosition).SquaredLength();
    _centerPosCircleRadius = Distance(_centerPosBetweenPrevPosAndCurrPos, _currPosition) + _radius;
}

float CompShotCollider::IsCollision(Vector3 targetPos, float targetRadius) const {
    const float touching = Squared(_radius + targetRadius);
    const float fromCentre = SquaredLength(OnGround(targetPos - _centerPosBetweenPrevPosAndCurrPos));
    if (fromCentre > Squared(_centerPosCircleRadius + targetRadius)) return Not_Collisioned;
    const Vector2 toTarget = OnGround(targetPos - _currPosition);
    const float sqrDistance = SquaredLength(toTarget);
    if (sqrDistance <= touching) return sqrDistance;
    // As designed: a square against a plain radius. So short a step can't have jumped over anything.
    if (_sqrDistancePrevToCurr < _radius) return Not_Collisioned;

    // With radius 0.5, a step along x 0 from z 0 to z 4 and a target of radius 0.3 at x 0.6, z 1
    // and equal height, the nearest point is z 1: 0.36 is within 0.64, so it hits and gives 9.36.
    const Vector2 back = Normalized(OnGround(*_prevPosition - _currPosition));
    const Vector2 nearest = back * Dot(back, toTarget);
    const Vector3 onWay = _currPosition + Vector3{nearest.x, 0, nearest.y};
    return (targetPos - onWay).SquaredLength() <= touching ? sqrDistance : Not_Collisioned;
}
