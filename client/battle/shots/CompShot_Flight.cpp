/*
 * Moves a shot's bullet frame by frame and picks what it homes on. OnFrame first switches on
 * colliders that had to wait, then settles the target, flies one step unless a satellite still
 * carries the bullet, and ends the shot once it has gone far enough. The homing ways fall back on
 * FlyStraight while there is no target. The bullet's place and whether it had a target are noted
 * last, for the next frame to compare with.
 */
#include <algorithm>

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotBullet.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

void CompShot::OnFrame() {
    if (HasEnded()) return;
    EnableDelayedCollision();
    if (homingType != HomingType::None) UpdateTarget();
    const bool isFree = Age() >= delay_EndFollowSatellite;
    if (isFree || !compShotBullet->isfollowing) Fly();
    // Cleared only after Fly, so in the frame of the release absolute homing still sees a carried
    // bullet and doesn't begin.
    if (isFree) compShotBullet->isfollowing = false;
    if (deathByDistance.enabled && EndByDistance()) return;
    _prevHasJTargetTransformAgent = jTargetTransformAgent != nullptr;
    _prevBulletPosition = Bullet().Position();
}

void CompShot::EnableDelayedCollision() {
    if (_enableCollisionTime == 0 || Time::Game() <= _enableCollisionTime) return;
    _enableCollisionTime = 0;
    for (const auto& collider : _compShotCollider_List) collider->SetEnabled(true);
}

// Its target

SharedAgent CompShot::FindTarget() const {
    if (targetAllyRelationType == AllyRelationType::Me) {
        return attackInfo.compActor ? AgentOf(*attackInfo.compActor) : nullptr;
    }
    const Ref<CompBeHittableManager> targets = CompBeHittableManager::Instance();
    if (!targets) return nullptr;
    return targets->Find({.from = Bullet().Position(),
                          .side = TargetAlly(),
                          .type = targetFindType,
                          .excluded = excludedTarget_HashSet,
                          .ignored = ignoreCharTypeList,
                          .group = attackInfo.partyMember ? attackInfo.partyMember->groupId : 0});
}

void CompShot::UpdateTarget() {
    const double now = Time::Game();
    // An agent whose target is gone is dropped first, so the rules below can replace it in the
    // same frame. A later rule may search again over an earlier one's choice.
    if (jTargetTransformAgent && !jTargetTransformAgent->GetJTargetTransform()) jTargetTransformAgent.reset();

    if (resetTargetOnHit && _lastHitTime != 0 && !_resetTargetOnHit_Done &&
        now > _lastHitTime + resetTargetOnHit_Dealy) {
        // Without the clearing, those already hit would stay excluded and the search couldn't come
        // back to them.
        excludedTarget_HashSet.Clear();
        jTargetTransformAgent = FindTarget();
        _resetTargetOnHit_Done = _retargetingOnTimeDone = true;
    }
    if (retargetingOnTime && !_retargetingOnTimeDone && now > _aliveStartedTime + retargetingOnTime_Delay) {
        jTargetTransformAgent = FindTarget();
        _retargetingOnTimeDone = true;
    }
    RetargetingOnInterval& regular = retargetingOnInterval;
    if (regular.enabled && now >= regular.lastRetargetTime + regular.interval) {
        if (regular.resetExcludeTargets) excludedTarget_HashSet.Clear();
        jTargetTransformAgent = FindTarget();
        regular.lastRetargetTime = now;
    }
    if (retargetingOnLostTarget && !jTargetTransformAgent &&
        now > _retargetingOnLostTargetDoneTime + _retargetingOnLostTargetInterval) {
        jTargetTransformAgent = FindTarget();
        _retargetingOnLostTargetDoneTime = now;
        // Measured from the last search: after one at 10.0 that found nothing the next comes after
        // 10.5, after a success not before 10.2 has passed.
        _retargetingOnLostTargetInterval = jTargetTransformAgent ? 0.2f : 0.5f;
    }
}

// Its way

void CompShot::Fly() {
    const float factor = useSpeedMultiplyCurve ? speedMultiplyCurve.Evaluate(Age()) : 1;
    const float present = _finalSpeed * factor;
    switch (homingType) {
        case HomingType::None: return FlyStraight(present);
        case HomingType::NormalHoming: return FlyNormalHoming(present);
        case HomingType::InterpolationHoming: return FlyInterpolated(present);
    }
}

void CompShot::FlyStraight(float present) {
    Bullet().SetPosition(Bullet().Position() + Bullet().Forward() * (present * Time::Delta()));
}

void CompShot::FlyNormalHoming(float present) {
    if (!jTargetTransformAgent) return FlyStraight(present);
    GameObject& bullet = Bullet();
    // A reference to the member: once absolute homing has begun, this free path goes on from its
    // own last place, while the bullet is shown at the blend.
    Vector3& position = _tempHomingCurrentPosition;
    if (!useAbsoluteHoming || !_absoluteHoming.isStarted) {
        position = bullet.Position();
        _tempHomingCurrentRotation = bullet.Rotation();
    }
    const float turning = usehomingAngularSpeedMultiplyCurve ? homingAngularSpeedMultiplyCurve.Evaluate(Age()) : 1;
    // homingAngularSpeed is in radians a second: at 2, with a multiplier of 1, a step of 0.05 s
    // allows 0.1 radians, about 5.7 degrees.
    const float mostDegrees = ToDegrees(homingAngularSpeed * turning * Time::Delta());
    const Vector3 way = jTargetTransformAgent->Position() - position;
    const Vector3 heading = RotateTowards(_tempHomingCurrentRotation * Vector3::kForward, way, mostDegrees);
    _tempHomingCurrentRotation = LookRotation(heading);
    position += heading * (present * Time::Delta());

    if (useAbsoluteHoming && !compShotBullet->isfollowing) {
        if (_absoluteHoming.isStarted) return BlendOntoTarget(way);
        if (way.Length() < absoluteHomingDistance) {
            // The rest of the way sets the time: 3 units at speed 6 take 0.5 s. At no speed the
            // time is 0 and the next step arrives at once.
            _absoluteHoming = {true, position, Time::Game(), present > 0 ? way.Length() / present : 0};
        }
    }
    bullet.SetPosition(position);
    bullet.SetRotation(_tempHomingCurrentRotation);
}

/// From where it would fly to where it must arrive.
void CompShot::BlendOntoTarget(Vector3 way) {
    const float t = _absoluteHoming.Progress();
    const Vector3 straight = Lerp(_absoluteHoming.from, jTargetTransformAgent->Position(), t);
    // t weighs twice: at 0.5 the place is half the free path, a quarter the start and a quarter
    // the target. At 1 it is the target itself.
    Bullet().SetPosition(Lerp(_tempHomingCurrentPosition, straight, t));
    Bullet().SetRotation(Nlerp(_tempHomingCurrentRotation, LookRotation(way), t));
    if (t == 1 && !jTargetTransformAgent->GetJTargetTransform()) jTargetTransformAgent.reset();
}

void CompShot::FlyInterpolated(float present) {
    GameObject& bullet = Bullet();
    const Vector3 position = bullet.Position();
    if (!jTargetTransformAgent) {
        if (_prevHasJTargetTransformAgent) {
            const Vector3 flown = position - Object().Position();
            // FlyStraight goes by the rotation, which interpolated flight leaves pointing
            // backwards, so the frame that loses the target turns the bullet to the way flown.
            bullet.SetRotation(IsNear(flown, {}) ? Object().Rotation() : LookRotation(flown));
        }
        return FlyStraight(present);
    }
    if (!_interpolationHoming.isStarted) _interpolationHoming = {true, position, Time::Game()};
    const Vector3 target = jTargetTransformAgent->Position();
    const float length = Distance(_interpolationHoming.from, target);
    // Measured anew to a moving target: at speed 5, 10 units take 2 s, so 1 s in t is 0.5; at 20
    // units it drops to 0.25, and before any curve the bullet is 5 units along in both cases.
    _interpolationHoming.duration = _finalSpeed > 0 ? length / _finalSpeed : 0;
    float t = _interpolationHoming.Progress();
    if (usePositionNormalizedCurve) t = positionNormalizedCurve.Evaluate(t);
    Vector3 next = Lerp(_interpolationHoming.from, target, t);
    if (usePositionXOffset) next.x += positionXOffset.Evaluate(t);
    if (usePositionYOffset) next.y += positionYOffset.Evaluate(t);
    if (usePositionZOffset) next.z += positionZOffset.Evaluate(t);
    bullet.SetPosition(next);
    bullet.SetRotation(LookRotation(IsNear(next, position) ? Vector3::kForward : position - next));  // backwards
}

float CompShot::Approach::Progress() const {
    return duration > 0 ? std::min(1.f, float(Time::Game() - time) / duration) : 1;
}

bool CompShot::EndByDistance() {
    const Vector3 position = Bullet().Position();
    // Adds up the path, bends and carried stretches included, not the straight distance from the
    // launch.
    deathByDistance.travelRange += Distance(position, _prevBulletPosition);
    if (deathByDistance.travelRange < deathByDistance.distance) return false;
    LeaveFx(deathByDistance.effectJPoolObject, position);
    const auto slot = LeaveSlot(deathByDistance.weaponSlotJPoolObject, deathByDistance.weaponSlotChance, position);
    if (slot) {
        slot->Init();
        slot->Play();
    }
    JPool::Instance()->Despawn(_jPoolObject->Id());
    return true;
}
