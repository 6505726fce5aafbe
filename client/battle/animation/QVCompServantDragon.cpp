/*
 * Lets a small dragon attack on behalf of an actor. Init ties its weapon slots to that actor and
 * to the object they follow. From then on OnFrame plays the attack clip at random intervals while
 * the actor's weapons run, and the clip's event fires the shot.
 */
#include "client/battle/animation/QVCompServantDragon.h"

#include <algorithm>

#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompWeapon.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "client/game/motion/JTargetTransformFollower.h"

COMPONENT(QVCompServantDragon, BattleOrder::kAttackLoops);

namespace {

constexpr int32_t kOverAllActors = 100;
constexpr Color kExhausted{0.5f, 0.5f, 0.5f};

/// The slot moves with that object, softly, and begins there.
void Follow(CompWeaponSlot& slot, const Ref<GameObject>& followed) {
    const Ref<JTargetTransformFollower> follower = slot.Follower();
    if (!follower) return;
    follower->useTransform = true;
    follower->targetTransform = followed;
    // Without damping, this one update puts the slot right at its target. With it, the slot would
    // glide there from wherever it was before.
    follower->follow_Position_Damp = false;
    follower->ManualUpdate();
    follower->follow_Position_Damp = true;
}

}  // namespace

void QVCompServantDragon::Init(CompActor& actor, Ref<GameObject> followed) {
    _compActor = actor;
    SetOrder(kOverAllActors);
    SetColor({});
    Play(idleAnimHash);
    for (const Ref<CompWeaponSlot>& slot : weaponSlots) {
        slot->SetOwner(actor, actor.GetPartyMember(), DamageCreateType::Servant);
        Follow(*slot, followed);
        // The same slot is played for attack after attack, so it has to outlast its weapons.
        slot->despawnOnAllWeaponFinished = false;
        slot->Init();
        slot->SetAttakOptionByAnimation();
    }
    // The first attack waits for a drawn time as well.
    _attackEnableCheckTime = attackAnimationWaitTime.Value();
}

void QVCompServantDragon::ChangeAliveStatus(::AliveStatus status) {
    if (status == AliveStatus::Alive) {
        // Without an actor above it, _compActor isn't set here, and while that is empty OnFrame
        // starts no attack.
        if (const auto master = Object().GetComponentInParent<CompActor>()) Init(*master, Object());
    } else if (status != AliveStatus::Appearing) {
        SetDie();
    }
}

void QVCompServantDragon::SetDie() {
    SetColor(kExhausted);
    Play(dieAniHash);
}

void QVCompServantDragon::Shot() {
    // The other slots aren't fired here, though they too must be silent before the next attack.
    if (!weaponSlots.empty()) weaponSlots[0]->Play();
}

void QVCompServantDragon::Stop_Weapon() {
    for (const Ref<CompWeaponSlot>& slot : weaponSlots) slot->Stop();
}

void QVCompServantDragon::AddPauseWeaponTag(std::string_view tag) {
    ForEachWeapon(weaponSlots, [=](CompWeapon& weapon) { weapon.AddPauseTag(tag); });
}

void QVCompServantDragon::RemovePauseTag(std::string_view tag) {
    ForEachWeapon(weaponSlots, [=](CompWeapon& weapon) { weapon.RemovePauseTag(tag); });
}

void QVCompServantDragon::ClearPauseWeaponTag() {
    ForEachWeapon(weaponSlots, [](CompWeapon& weapon) { weapon.ClearPauseTag(); });
}

bool QVCompServantDragon::IsUsingAttackByAnimation() const {
    return _compActor && !weaponSlots.empty() && _compActor->IsPlayingWeapon();
}

bool QVCompServantDragon::IsEnableWeaponUseByAttackAnimation() const {
    // none_of is true for an empty list, so that case is excluded first.
    return !weaponSlots.empty() &&
           std::ranges::none_of(weaponSlots, [](const auto& slot) { return slot->IsPlaying(); });
}

void QVCompServantDragon::OnFrame() {
    // The wait runs in idle only, so it stands still during the attack clip.
    if (!IsUsingAttackByAnimation() || !IsPlayingState(idleAnimHash)) return;
    // If a slot still fires when the time is up, the count runs on below zero, and the attack
    // starts in the first idle frame in which all are silent.
    if (_attackEnableCheckTime <= 0 && IsEnableWeaponUseByAttackAnimation()) {
        _attackEnableCheckTime = attackAnimationWaitTime.Value();
        Play(attackAniHash);
    }
    _attackEnableCheckTime -= Time::Delta();
}

void QVCompServantDragon::OnReceiveAnimEvent(std::string_view event) {
    if (Animation()->IsPlayingAnimation(attackAniHash)) Shot();
    QVCompAnimation::OnReceiveAnimEvent(event);
}
