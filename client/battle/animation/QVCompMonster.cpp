/*
 * Fires the weapons of an enemy from the events of its skill clips, and adds the stun of a boss
 * and the entrance of a sub-boss. A hit that finds the stagger gauge empty starts the stun, and
 * OnFrame counts it down, refills the gauge and returns to idle.
 */
#include "client/battle/animation/QVCompMonster.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/shots/CompWeaponSlot.h"

COMPONENT(QVCompMonster, BattleOrder::kAttackLoops);
COMPONENT(QVCompBoss, BattleOrder::kAttackLoops);
COMPONENT(QVCompSubBoss, BattleOrder::kAttackLoops);

namespace {

constexpr int32_t kOrderOfSubBosses = 11;
constexpr float kStaggerShake = 5;

}  // namespace

void QVCompMonster::OnReceiveAnimEvent(std::string_view event) {
    // Part of the name is enough: "skill1" counts as well as "skill".
    if (GetCurrentStateName().find("skill") != std::string_view::npos && IsSlot(_shooingIndex)) Shoot(_shooingIndex);
    QVCompController::OnReceiveAnimEvent(event);
}

/// Its slots fire on.
void QVCompMonster::OnBeginAnimation(std::string_view) {
    // In idle no slot is chosen any more, so a late event doesn't fire the one of the last skill.
    if (IsPlayingState(idleAnimHash)) _shooingIndex = -1;
}

// The stun of a boss

void QVCompBoss::OnAwake() {
    QVCompMonster::OnAwake();
    SetGroggy(false);
}

void QVCompBoss::SetGroggy(bool isGroggy) {
    _isGroggy = isGroggy;
    for (const Ref<GameObject>& effect : groggyFX) {
        if (effect) effect->SetActive(isGroggy);
    }
}

void QVCompBoss::ChangeAliveStatus(::AliveStatus status) {
    QVCompMonster::ChangeAliveStatus(status);
    // A boss that died stunned would otherwise begin its next life with the flag and the effects
    // on.
    if (status == AliveStatus::Appearing) SetGroggy(false);
}

void QVCompBoss::OnDamage(const DamageResultInfo&) {
    const PartyMember& member = *Actor()->GetPartyMember();
    // A maximum of 0 means no gauge and so no stun. Further hits don't prolong a running stun, and
    // a deadly one starts none.
    if (_isGroggy || member.staggerMaxHP <= 0 || member.staggerHP > 0 || member.hp <= 0) return;
    SetGroggy(true);
    _checkRecoveryStaggerTime = recoveryStaggerTime;
    Play(groggyAniHash);
    if (const auto battle = CompBattleController::Instance()) battle->Invoke_CameraShake(kStaggerShake);
    JAudio::Instance()->PlaySFX(SoundId::stun);
}

void QVCompBoss::OnFrame() {
    QVCompMonster::OnFrame();
    if (!_isGroggy || AliveStatus() != AliveStatus::Alive) return;
    if (_checkRecoveryStaggerTime > 0) _checkRecoveryStaggerTime -= Time::Delta();
    // Tested again after the subtraction, so the frame that uses up the time also ends the stun.
    if (_checkRecoveryStaggerTime > 0) return;
    // With the gauge still empty, the next hit would stun it again at once.
    Actor()->RecoveryStaggerHP();
    Play(idleAnimHash);
    SetGroggy(false);
}

// The sub-boss

void QVCompSubBoss::ChangeAliveStatus(::AliveStatus status) {
    // Appearing bypasses the inherited handling altogether; other statuses take the usual way.
    if (status != AliveStatus::Appearing) return QVCompMonster::ChangeAliveStatus(status);
    BeginAppearing();
    SetOrder(kOrderOfSubBosses);
}
