/*
 * Keeps pooled weapons mounted at points of an object and passes play, stop and movement on to
 * them. Init takes the weapons from their pools, Play starts them, and a weapon's end comes in
 * through OnWeaponEndAllAttack. Once no entry is left unfinished, the slot stops, despawns its
 * object or leaves it to its lifetime. A despawn gives the weapons back, so the next life needs
 * Init before Play again.
 */
#include "client/battle/shots/CompWeaponSlot.h"

#include <algorithm>

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompWeapon.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "engine/templates/ShortForm.h"

COMPONENT(CompWeaponSlot, BattleOrder::kSlots);
SHORT_FORM(CompWeaponSlot::WeaponSlot);

// For `@Breath` no mount is written, and the point stays empty until OnAwake fills in the slot's
// own.
void CompWeaponSlot::WeaponSlot::ReadShort(const ShortForm& written) {
    const auto [weapon, mount] = written.CutAt(' ');
    weaponJPoolObject = weapon.As<Ref<JPoolObject>>();
    if (!mount.Text().empty()) jTargetTransform = mount.As<Ref<JTargetTransform>>();
}

void CompWeaponSlot::OnAwake() {
    dontUsePlayOnEnable = true;
    _weaponSlotJPoolObject = Object().GetComponentInParent<JPoolObject>(Search::AlsoInactive);
    // An actor counts anywhere from the object upwards, a shot only on the object itself. Only a
    // slot with neither may later despawn its object.
    _isStandAlone = !Object().GetComponentInParent<CompActor>(Search::AlsoInactive) && !GetComponent<CompShot>();
    _jTargetTransformFollower = GetComponent<JTargetTransformFollower>();
    if (const auto& follower = _jTargetTransformFollower) {
        follower->dontUsePlayOnEnable = follower->useManualUpdate = true;
    }
    for (WeaponSlot& entry : weaponSlot_List) {
        if (!entry.jTargetTransform) entry.jTargetTransform = GetComponent<JTargetTransform>();
    }
}

void CompWeaponSlot::SetOwner(const ActorRef& actor, std::shared_ptr<PartyMember> member, DamageCreateType type) {
    compActor = actor;
    partyMember = std::move(member);
    damageCreateType = type;
}

void CompWeaponSlot::Init() {
    ReleaseWeapons();
    for (WeaponSlot& entry : weaponSlot_List) {
        if (entry.weaponJPoolObject && entry.jTargetTransform) Mount(entry);
    }
}

// An entry whose spawned object has no CompWeapon stays empty. Play counts it as finished, so it
// can't hold up the end of the others.
void CompWeaponSlot::Mount(WeaponSlot& entry) {
    const SharedAgent point = entry.jTargetTransform->Request_JTargetTransformAgent();
    const SpawnPlace place{.position = point->Position(), .rotation = point->Rotation()};
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(entry.weaponJPoolObject, place);
    const Ref<CompWeapon> weapon = spawned ? spawned->GetComponent<CompWeapon>() : nullptr;
    if (!weapon) return;
    entry.compWeapon = spawned->Lend(*weapon);
    weapon->compWeaponSlot = this;
    if (!entry.followTransform || !weapon->Follower()) return;
    weapon->Follower()->Set_JTargetTransform(entry.jTargetTransform, false);
    weapon->Follower()->ManualUpdate();
}

void CompWeaponSlot::ReleaseWeapons() {
    for (WeaponSlot& entry : weaponSlot_List) {
        // The entry is emptied before the weapon is told, so a call back into the slot no longer
        // finds it there.
        if (const Ref<CompWeapon> weapon = std::exchange(entry.compWeapon, nullptr)) weapon->OnLostCompweaponSlot();
    }
}

void CompWeaponSlot::Play() {
    JPlayableMono::Play();
    for (WeaponSlot& entry : weaponSlot_List) {
        // Set before the weapon plays, since a report from within its Play would otherwise be
        // overwritten.
        entry.isFinished = !entry.compWeapon;
        if (entry.compWeapon) entry.compWeapon->Play();
    }
}

void CompWeaponSlot::Stop() {
    JPlayableMono::Stop();
    for (const WeaponSlot& entry : weaponSlot_List) {
        if (entry.compWeapon) entry.compWeapon->Stop();
    }
}

void CompWeaponSlot::SetAttakOptionByAnimation() {
    blockPlayByActor = true;
    Stop();  // its actor may have played it while that was still coming
    // Only weapons held at this moment lose their looping, so Init must have run before.
    for (const WeaponSlot& entry : weaponSlot_List) {
        if (entry.compWeapon) entry.compWeapon->isLooping = false;
    }
}

void CompWeaponSlot::OnWeaponEndAllAttack(CompWeapon& weapon) {
    const auto entry =
        std::ranges::find(weaponSlot_List, &weapon, [](const auto& one) { return one.compWeapon.Get(); });
    if (entry != weaponSlot_List.end()) entry->isFinished = true;
    // With two weapons, the report of the first returns here and that of the second goes on.
    if (!std::ranges::all_of(weaponSlot_List, &WeaponSlot::isFinished)) return;
    if (!_isStandAlone || !_weaponSlotJPoolObject) return Stop();
    if (_weaponSlotJPoolObject->hasLifeTime) return;
    if (!despawnOnAllWeaponFinished) return Stop();
    JPool::Instance()->Despawn(_weaponSlotJPoolObject->Id());
}

void CompWeaponSlot::OnFrame() {
    // The slot moves first, so that the weapons follow points that are already in place for this
    // frame.
    if (_jTargetTransformFollower) _jTargetTransformFollower->ManualUpdate();
    for (const WeaponSlot& entry : weaponSlot_List) {
        if (entry.compWeapon && entry.compWeapon->Follower()) entry.compWeapon->Follower()->ManualUpdate();
    }
}

// The object may be used again, so what it inherited from one shot must not reach its next life.
void CompWeaponSlot::OnDespawned() {
    inheritedJTargetTransformAgent.reset();
    inheritedHitJTargetTransformAgent.reset();
    excludedTarget_HashSet.Clear();
    ReleaseWeapons();
}

void CompWeaponSlot::Create_Pool() {
    for (const WeaponSlot& entry : weaponSlot_List) {
        if (entry.weaponJPoolObject) JPool::Instance()->Create_Pool(entry.weaponJPoolObject, 1);
    }
}
