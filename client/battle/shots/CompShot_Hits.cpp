/*
 * Turns a collider's report into hits and their consequences. OnCollision chooses whom to hit; Hit
 * deals the damage, applies conditions, notes the place for satellites, leaves effects and weapon
 * slots behind and ends the shot when its count of hits is used up. excludedTarget_HashSet ties
 * this together: whoever is hit goes in, to be neither hit nor sought again until the set is
 * cleared, and a slot left behind inherits it. BeHit can end the battle and the shot with it, so
 * what follows depends on both still being there.
 */
#include <algorithm>

#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Util/Game/GameUtil.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/InGameConfig.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompCollider.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotBullet.h"
#include "client/battle/shots/CompShotSatellite.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "client/game/motion/JTargetTransformFollower.h"

namespace {

/// Where the circle was touched.
Vector3 ContactPoint(const CollisionInfo& touched) {
    const CompCollider& collider = *touched.hitCompCollider;
    const GameObject& point = collider.targetTransform ? *collider.targetTransform : collider.Object();
    // From the circle's centre back towards the shot: a radius of 2 with an innerRadius of 0.5
    // gives 1 unit. A zero direction gives the centre.
    return point.Position() - touched.hitDirection * (collider.radius * collider.innerRadius);
}

/// One that can follow keeps its present distance from who was hit.
void Follow_JTargetTransform(const Component& left, const CompBeHittable& target) {
    const auto follower = left.GetComponent<JTargetTransformFollower>();
    if (!follower) return;
    follower->Set_JTargetTransform(target.jTargetTransform, true);
    follower->dontUsePlayOnEnable = true;
    follower->Play();
}

}  // namespace

/// One collider's report of a frame. A shot that doesn't pierce hits only the nearest.
void CompShot::OnCollision(std::span<const CollisionInfo> touched) {
    const bool isBound = homingType != HomingType::None && collisionWithHomingTargetOnly && jTargetTransformAgent;
    // When the shot is bound to a target that is gone, this is null and the report hits nobody;
    // without an agent the shot isn't bound and hits anyone allowed.
    const Ref<JTargetTransform> only = isBound ? jTargetTransformAgent->GetJTargetTransform() : nullptr;
    const CollisionInfo* nearest = nullptr;
    for (const CollisionInfo& one : touched) {
        // A piercing hit earlier in this report may have ended the shot.
        if (HasEnded()) return;
        if (!CanHit(one) || (isBound && (!only || one.hitCompBeHittable->jTargetTransform != only))) continue;
        if (usePenetrateHit) {
            Hit(one);
        } else if (!nearest || one.sqrDistance < nearest->sqrDistance) {
            nearest = &one;
        }
    }
    if (nearest && !HasEnded()) Hit(*nearest);
}

bool CompShot::CanHit(const CollisionInfo& touched) const {
    const Ref<CompBeHittable>& target = touched.hitCompBeHittable;
    if (!target || target->AliveStatus() != AliveStatus::Alive) return false;
    const bool isSpared = excludedTarget_HashSet.Contains(target->Uid());
    // With usePrevShotSystem, one already hit passes here and can even be the nearest, but Hit
    // then only notes the time and returns.
    if (isSpared && !InGameConfig::Instance().usePrevShotSystem) return false;
    const int32_t group = attackInfo.partyMember ? attackInfo.partyMember->groupId : 0;
    return group == 0 || group == target->GroupId;
}

void CompShot::Hit(const CollisionInfo& touched) {
    // Noted before the test for excluded targets, so touching a known one also restarts the wait
    // of resetTargetOnHit.
    _lastHitTime = Time::Game();
    _resetTargetOnHit_Done = false;
    CompBeHittable& target = *touched.hitCompBeHittable;
    if (excludedTarget_HashSet.Contains(target.Uid())) return;
    excludedTarget_HashSet.Add(target.Uid());
    --_remainHitCount;

    // Taken before BeHit and asked after it, since the shot's own members can't be relied on once
    // the pool has it back. The contact is worked out early for a like reason: the target may
    // vanish.
    const Ref<JPoolObject> life = _jPoolObject->Lend(*_jPoolObject);
    const Vector3 contact = ContactPoint(touched);
    const DamageResultInfo result = target.BeHit(*this);
    if (life && touched.hitCompBeHittable) ApplyConditions(target.Actor());
    if (!life || !touched.hitCompBeHittable) return;  // the end of the battle may have taken both

    NoteHit(target, contact);
    if (!JCamera::IsSceneCovered()) SpawnFx(target.Actor().beHitEffectPrefab, contact, Bullet().Rotation());
    const bool isCritical = result.isCritical && result.finalDamage > 0;
    if (usePenetrateHit) {
        LeaveAt(target, contact, isCritical,
                {penetrateHit_EffectJPoolObject, penetrateHit_WeaponSlotJPoolObject, penetrateHit_WeaponSlotChance,
                 followTarget_penetrateHit_Effect, followTarget_penetrateHit_WeaponSlot});
    }
    // Comes after the remains of piercing, whose slot thus inherits the target that the shot had
    // while it hit.
    if (homingType != HomingType::None && _remainHitCount > 0) jTargetTransformAgent = FindTarget();
    // Only a count of exactly 0 ends the shot: 2 ends with the second hit, while 0 goes to -1 and
    // never ends here. The last hit of a piercing shot leaves both sets of remains.
    if (_remainHitCount != 0) return;
    LeaveAt(target, contact, isCritical,
            {deathByHit_EffectJPoolObject, deathByHit_WeaponSlotJPoolObject, deathByHit_WeaponSlotChance,
             followTarget_deathByHit_Effect, followTarget_deathByHit_WeaponSlot});
    SetAliveStatus(AliveStatus::Disappearing);
}

void CompShot::NoteHit(const CompBeHittable& target, Vector3 contact) {
    hitJTargetTransformAgent =
        target.jTargetTransform ? target.jTargetTransform->Request_JTargetTransformAgent() : nullptr;
    if (hitJTargetTransformAgent) {
        // As designed: turned by its rotation, not by the inverse.
        hitOffset = hitJTargetTransformAgent->Rotation() * (contact - hitJTargetTransformAgent->Position());
    }
    for (const auto& satellite : _compShotSatellite_List) {
        // Without this step they would stay at the earlier place until their own frame comes.
        if (satellite->followWhom == CompShotSatellite::FollowWhom::BulletAndHitEnemy) satellite->ManaualUpdate();
    }
}

void CompShot::LeaveAt(const CompBeHittable& target, Vector3 contact, bool isCritical,
                       const HitRemains& remains) const {
    const FxRef effect = LeaveFx(remains.effect, contact);
    if (effect && remains.doesEffectFollow) Follow_JTargetTransform(*effect.Get(), target);
    if (isCritical) LeaveFx(criticalHit_EffectJPoolObject, contact);

    const auto slot = LeaveSlot(remains.slot, remains.slotChance, contact);
    if (!slot) return;
    if (remains.doesSlotFollow) Follow_JTargetTransform(*slot, target);
    // All of this must be set before Play, because weapons read it from their slot when they
    // choose whom to shoot at.
    slot->excludedTarget_HashSet = excludedTarget_HashSet;
    slot->inheritedJTargetTransformAgent = jTargetTransformAgent;
    slot->inheritedHitJTargetTransformAgent = hitJTargetTransformAgent;
    slot->Init();
    slot->Play();
}

// Conditions

void CompShot::ApplyConditions(CompActor& behitter) {
    if (enableCondition && conditionOption.enabled) TryApplyCondition(behitter);
    const int32_t level = attackInfo.partyMember ? attackInfo.partyMember->synergyLV : 0;
    if (level >= 1) TryApplySysnergyCondition(behitter, level);
}

/// First those without a group, then one of each group.
void CompShot::TryApplyCondition(CompActor& behitter) {
    const std::vector<ConditionParam>& params = conditionOption.conditionParamArray;
    for (const ConditionParam& param : params) {
        if (!param.selectGroup.enabled) Apply(param, behitter);
    }
    for (auto first = params.begin(); first != params.end(); ++first) {
        const auto isOfGroup = [&](const ConditionParam& param) {
            return param.selectGroup.enabled && param.selectGroup.groupId == first->selectGroup.groupId;
        };
        if (!first->selectGroup.enabled || std::any_of(params.begin(), first, isOfGroup)) continue;
        std::vector<int32_t> weights;
        // Strangers to the group weigh 0, which keeps the indices those of params: with A
        // ungrouped and B and C weighing 30 and 70, the weights are 0, 30, 70. The one picked must
        // still pass its own chance in Apply.
        for (const ConditionParam& param : params) weights.push_back(isOfGroup(param) ? param.selectGroup.weight : 0);
        const int32_t chosen = GameUtil::PickIndex(weights);
        if (chosen >= 0) Apply(params[chosen], behitter);
    }
}

void CompShot::Apply(const ConditionParam& param, CompActor& behitter) {
    const bool isCommon = behitter.GetPartyMember()->CharacterType() == CharacterType::Common;
    if (!param.conditionObject || (param.ignoreCommonCharacter && isCommon)) return;
    if (!QVCommon::RandRatio(param.chance * 100)) return;
    behitter.AddCondition(attackInfo.compActor, *param.conditionObject, param.addStack);
}

void CompShot::TryApplySysnergyCondition(CompActor& behitter, int32_t level) {
    if (level < 1 || level > std::ssize(synergyConditionOptions)) return;
    // Levels count from 1, so level 3 reads place 2; an empty place or a level past the list gives
    // nothing.
    if (const auto& synergy = synergyConditionOptions[level - 1]) behitter.AddCondition(attackInfo.compActor, *synergy);
}
