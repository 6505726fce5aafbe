/*
 * Takes a shot from its launch to its return to the pool. OnSpawnedBeforeEnable enters it in the
 * list of enabled shots; Init then starts its flight through SetAliveStatus and BeginFlight, and
 * aims it. Once its status is Disappearing its colliders are off, and OnLateFrame switches its
 * parts off as their delays run out, then despawns it. OnDespawned takes it off the list and puts
 * back what the next life from the pool relies on. LeaveFx and LeaveSlot spawn what it leaves
 * behind.
 */
#include "client/battle/shots/CompShot.h"

#include <algorithm>

#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/conditions/ConditionObject.h"
#include "client/battle/conditions/SynergyConditionObject.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompCollider.h"
#include "client/battle/shots/CompShotBullet.h"
#include "client/battle/shots/CompShotSatellite.h"
#include "client/battle/shots/CompWeapon.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"
#include "engine/objects/PerWorld.h"
#include "engine/templates/ShortForm.h"
#include "engine/values/Random.h"

COMPONENT(CompShot, BattleOrder::kShots);
SHORT_FORM(CompShot::ShotEffectInfo);
SHORT_FORM(CompShot::ConditionParam);

namespace {

PerWorld<std::vector<Ref<CompShot>>> enabledCompShots;

}  // namespace

void CompShot::ShotEffectInfo::ReadShort(const ShortForm& written) {
    const auto [part, delay] = written.CutAt(' ');
    go = part.As<Ref<GameObject>>();
    // `trail 0.5` gives a delay of 0.5; `picture` alone has no second word to read as a number, so
    // it goes off as soon as the shot disappears.
    offDelay = delay.Text().empty() ? 0 : delay.As<float>();
}

void CompShot::ConditionParam::ReadShort(const ShortForm& written) {
    const std::vector<ShortForm> parts = written.Split(',');
    conditionObject = parts.at(0).As<Ref<ConditionObject>>();
    for (size_t i = 1; i < parts.size(); ++i) {
        const auto [name, value] = parts[i].CutAt(' ');
        if (name.Text() == "chance") {
            chance = value.As<float>();
        } else if (name.Text() == "addStack") {
            addStack = value.As<int32_t>();
        } else if (name.Text() == "groupId") {
            // Only groupId puts the condition into a group; a weight without it is stored but
            // leaves the group off.
            selectGroup.enabled = true, selectGroup.groupId = value.As<int32_t>();
        } else if (name.Text() == "weight") {
            selectGroup.weight = value.As<int32_t>();
        } else if (name.Text() == "ignoreCommonCharacter") {
            ignoreCommonCharacter = true;
        } else {
            name.Fail("write chance, addStack, groupId, weight or ignoreCommonCharacter");
        }
    }
}

// All shots

std::vector<Ref<CompShot>>& CompShot::EnabledCompShots() { return *enabledCompShots; }

void CompShot::DespawnAll_ShotTag() {
    if (!JPool::IsNull()) JPool::Instance()->Despawn_All_ByTag(JPoolObjectShotTag);
}

bool CompShot::CheckChance(float chance) {
    // A sure or impossible chance draws no random number, so it doesn't shift the shared sequence.
    if (chance >= 1 || chance <= 0) return chance > 0;
    return Random::Shared().NextFloat() <= chance;
}

SharedAgent CompShot::AgentOf(const CompActor& actor) {
    const auto point = actor.GetComponent<JTargetTransform>();
    return point ? point->Request_JTargetTransformAgent() : nullptr;
}

void CompShot::OnSpawnedBeforeEnable() {
    _shotListIndex = EnabledCompShots().size();
    EnabledCompShots().push_back(this);
}

/// The last one takes its place.
void CompShot::LeaveRegistry() {
    std::vector<Ref<CompShot>>& shots = EnabledCompShots();
    // Both OnDespawned and OnDestroy come here, and the list may have been cleared meanwhile, so
    // the shot leaves only if its index still leads to itself.
    if (_shotListIndex >= shots.size() || shots[_shotListIndex].Get() != this) return;
    // Of five shots, when the one at 1 leaves, the one at 4 moves to 1 and must be told so, or it
    // could not find itself later. If the last one leaves, it is written over itself and popped.
    shots[_shotListIndex] = shots.back();
    if (shots.back()) shots.back()->_shotListIndex = _shotListIndex;
    shots.pop_back();
}

// Its parts

void CompShot::OnAwake() {
    _jPoolObject = GetComponent<JPoolObject>();
    _compWeaponSlot = GetComponent<CompWeaponSlot>();
    _bulletCollider = Bullet().GetComponentInChildren<CompCollider>(Search::AlsoInactive);
    _compShotCollider_List = Object().GetComponentsInChildren<CompShotCollider>(Search::AlsoInactive);
    _compShotSatellite_List = Object().GetComponentsInChildren<CompShotSatellite>(Search::AlsoInactive);
    _playables = Object().GetComponentsInChildren<JPlayableMono>(Search::AlsoInactive);
    // Added once here, since the object is reused for many lives; adding them at each launch would
    // report a touch several times.
    for (const auto& collider : _compShotCollider_List) collider->onCollision.Add({this, &CompShot::OnCollision});
    // BeginFlight plays them itself, in its own order, so they must not start on being enabled.
    for (const auto& playable : _playables) playable->dontUsePlayOnEnable = true;
}

void CompShot::OnDestroy() { LeaveRegistry(); }

void CompShot::Create_Pool() {
    const Ref<JPool> pools = JPool::Instance();
    const auto create = [&](const Ref<JPoolObject>& original, int32_t count) {
        if (original) pools->Create_Pool(original, count);
    };
    for (const auto& effect : {creation_EffectJPoolObject, criticalHit_EffectJPoolObject, deathByHit_EffectJPoolObject,
                               penetrateHit_EffectJPoolObject, deathByLifeTime_EffectJPoolObject}) {
        create(effect, 5);
    }
    for (const auto& slot : {deathByHit_WeaponSlotJPoolObject, penetrateHit_WeaponSlotJPoolObject,
                             deathByLifeTime_WeaponSlotJPoolObject}) {
        create(slot, 1);
    }
    if (deathByDistance.enabled) {
        create(deathByDistance.effectJPoolObject, 5);
        create(deathByDistance.weaponSlotJPoolObject, 1);
    }
    if (!conditionOption.enabled) return;
    for (const ConditionParam& param : conditionOption.conditionParamArray) {
        if (param.conditionObject) create(param.conditionObject->holdEffect, 1);
    }
}

// Its life

GameObject& CompShot::Bullet() const { return compShotBullet->Object(); }

float CompShot::Age() const { return float(Time::Game() - _aliveStartedTime); }

AllyFlagsType CompShot::TargetAlly() const {
    return targetAllyRelationType == AllyRelationType::Enemy ? enemyAlly : myAlly;
}

void CompShot::Init() {
    // This comes before Aim, as BeginFlight puts the bullet in place, and Aim then turns and moves
    // the shot and starts the colliders from there.
    SetAliveStatus(AliveStatus::Alive);
    Aim();
    _finalSpeed = speed + (useRandomSpeed ? randomSpeed.Value() : 0);
    const bool isOfEvil = attackInfo.compActor && attackInfo.compActor->GetPartyMember()->myAlly == AllyFlagsType::Evil;
    if (root) root->SetLocalRotation(Quaternion::Euler({0, isOfEvil ? 180.f : 0.f, 0}));
}

/// Its flight begins only there, so nothing on the way is touched.
void CompShot::Aim() {
    if (firstAiming) {
        jTargetTransformAgent = FindTarget();
        if (jTargetTransformAgent) {
            Object().SetRotation(LookRotation(jTargetTransformAgent->Position() - Object().Position()));
        }
    }
    // After the turn, since from the target's own place there would be no direction left to look
    // in.
    if (immediateMove && jTargetTransformAgent) Object().SetPosition(jTargetTransformAgent->Position());
    _prevBulletPosition = Bullet().Position();
    for (const auto& collider : _compShotCollider_List) collider->Init();
}

void CompShot::SetAliveStatus(::AliveStatus status) {
    _aliveStatus = status;
    if (status == AliveStatus::Alive) BeginFlight();
    if (status == AliveStatus::Disappearing) {
        _disappearingStartedTime = Time::Game();
        EndCollision();
    }
}

void CompShot::BeginFlight() {
    _aliveStartedTime = retargetingOnInterval.lastRetargetTime = Time::Game();
    _lastHitTime = 0;
    deathByDistance.travelRange = 0;
    _remainHitCount = usePenetrateHit ? penetrateHitCount : 1;
    _absoluteHoming.isStarted = _interpolationHoming.isStarted = false;
    _retargetingOnTimeDone = retargetingOnTime && retargetingOnTime_Delay == 0;
    BeginCollision();
    if (_compWeaponSlot) {
        _compWeaponSlot->SetOwner(attackInfo.compActor, attackInfo.partyMember, attackInfo.damageCreateType);
        if (sendCurrentTargetTo_WeaponSlot) _compWeaponSlot->inheritedJTargetTransformAgent = jTargetTransformAgent;
        _compWeaponSlot->Init();
        _compWeaponSlot->Play();
    }
    LeaveFx(creation_EffectJPoolObject, Bullet().Position());
    // What depends on others comes after them: first the playables that stand alone, then the
    // satellites that don't follow the bullet, then the bullet, which a satellite may carry, then
    // the satellites that follow it, and last the playables that need others' positions.
    PlayPlayables(false);  // among them its own slot, once more
    UpdateSatellites(false);
    PlaceBullet();
    UpdateSatellites(true);
    PlayPlayables(true);
    // Without this, a collider that follows a target would keep the place and radius of its last
    // life until its own next update.
    if (_bulletCollider) _bulletCollider->ManualUpdate();
}

/// What is left to be seen of it touches nobody.
void CompShot::EndCollision() {
    for (const auto& collider : _compShotCollider_List) collider->SetEnabled(false);
    if (_bulletCollider) _bulletCollider->SetEnabled(false);
}

void CompShot::BeginCollision() {
    // Launched at 12 with a delay of 0.5, the shot notes 12.5 and its colliders start switched
    // off. Without a delay it notes 0, for never, and they start switched on.
    _enableCollisionTime = delayEnableCollision > 0 ? Time::Game() + delayEnableCollision : 0;
    if (_bulletCollider) _bulletCollider->SetEnabled(true);
    for (const auto& collider : _compShotCollider_List) {
        collider->targetAlly = TargetAlly();
        collider->SetEnabled(delayEnableCollision <= 0);
    }
}

void CompShot::PlayPlayables(bool dependOnOthersPosition) {
    for (const auto& playable : _playables) {
        if (playable && playable->IsDependOnOthersPosition() == dependOnOthersPosition) playable->Play();
    }
}

void CompShot::UpdateSatellites(bool ofBullet) {
    for (const auto& satellite : _compShotSatellite_List) {
        const bool followsBullet = satellite->followWhom == CompShotSatellite::FollowWhom::MyBullet;
        if (followsBullet == ofBullet) satellite->ManaualUpdate();
    }
}

void CompShot::PlaceBullet() {
    if (useFollow_Satellite) return compShotBullet->ManaualUpdate();
    compShotBullet->isfollowing = false;
    Bullet().SetPosition(Object().Position());
    Bullet().SetRotation(Object().Rotation());
}

// Its end

void CompShot::OnLifeTimeEnd() {
    const Vector3 position = Bullet().Position();
    LeaveFx(deathByLifeTime_EffectJPoolObject, position);
    const auto slot = LeaveSlot(deathByLifeTime_WeaponSlotJPoolObject, deathByLifeTime_WeaponSlotChance, position);
    if (!slot) return;
    if (sendCurrentTargetTo_WeaponSlot_DeathByLifeTime) slot->inheritedJTargetTransformAgent = jTargetTransformAgent;
    slot->Init();
    slot->Play();
}

void CompShot::OnLateFrame() {
    if (_aliveStatus != AliveStatus::Disappearing) return;
    bool isShown = false;
    for (ShotEffectInfo& info : shotEffectInfo_List) {
        if (info.isOff) continue;
        // Counted even in the frame that switches the part off, so the shot despawns one late
        // frame after its last part. Ending at 10 with delays of 0 and 0.5, it loses one part at
        // once and the other at 10.5, then goes. With no parts it goes at the first late frame.
        isShown = true;
        if (Time::Game() < _disappearingStartedTime + info.offDelay) continue;
        info.isOff = true;
        if (info.go) info.go->SetActive(false);
    }
    if (!isShown) JPool::Instance()->Despawn(_jPoolObject->Id());
}

void CompShot::OnDespawned() {
    SetAliveStatus(AliveStatus::Disappeared);
    LeaveRegistry();
    jTargetTransformAgent.reset();
    hitJTargetTransformAgent.reset();
    excludedTarget_HashSet.Clear();
    // Copied before the bullet is put back, so listeners get the place where it ended.
    const DespawnInfo info{Bullet().Position(), Bullet().LocalRotation(), *this};
    // The next BeginFlight leaves its creation effect at the bullet before PlaceBullet has run, so
    // the bullet must already be back at the shot.
    Bullet().SetPosition(Object().Position());
    Bullet().SetLocalRotation({});
    for (ShotEffectInfo& part : shotEffectInfo_List) {
        part.isOff = false;
        if (part.go) part.go->SetActive(true);
    }
    OnDespawn.Raise(info);
    // The shot will be reused, and listeners of this life must not hear of the next one's end.
    OnDespawn.Clear();
}

FxRef CompShot::LeaveFx(const Ref<JPoolObject>& original, Vector3 position) const {
    // Only the effect is dropped while the scene is covered. LeaveSlot has no such check, because
    // its slot goes on to shoot and so belongs to the fight.
    if (JCamera::IsSceneCovered()) return {};
    const LayerType layer = attackInfo.compActor ? attackInfo.compActor->EffectLayer() : LayerType::Default;
    return SpawnFx(original, position, Bullet().Rotation(), {.isShot = true, .layer = layer});
}

/// To be given whatever else it needs, and started.
Ref<CompWeaponSlot> CompShot::LeaveSlot(const Ref<JPoolObject>& original, float chance, Vector3 position) const {
    // The template is tested first, so a shot without one draws no random number.
    if (!original || !CheckChance(chance)) return nullptr;
    const FxRef left = SpawnFx(original, position, Bullet().Rotation(), {.isShot = true});
    const auto slot = left ? left->GetComponent<CompWeaponSlot>() : nullptr;
    if (slot) slot->SetOwner(attackInfo.compActor, attackInfo.partyMember, attackInfo.damageCreateType);
    return slot;
}
