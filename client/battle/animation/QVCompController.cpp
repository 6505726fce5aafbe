/*
 * Turns the life of an actor into animation, and animation events into shots. A change of status
 * picks the state to play and, on Alive, arms the weapon slots and draws the first delay. OnFrame
 * then counts that delay down while the model idles and calls Attack, which notes a slot index in
 * _shooingIndex. The events of the attack state fire that slot through Shoot, and the return to
 * idle clears the index.
 */
#include "client/battle/animation/QVCompController.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/conditions/SynergyConditionObject.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/field/CompBattleGameCamera.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "client/game/motion/JTargetTransformFollower.h"

COMPONENT(QVCompController, BattleOrder::kAttackLoops);

namespace {

constexpr int32_t kOrderOfModels = 10;
constexpr Color kFallen{0.5f, 0.5f, 0.5f, 1};

}  // namespace

void QVCompController::OnAwake() {
    QVCompAnimation::OnAwake();
    _compActor = Object().GetComponentInParent<CompActor>(Search::AlsoInactive);
    // Whoever hears that the actor is alive starts its weapons before this has armed them.
    for (const Ref<CompWeaponSlot>& slot : weaponSlots) slot->blockPlayByActor = true;
}

// What it asks the actor

bool QVCompController::IsPlayWeapon() const { return _compActor && _compActor->IsPlayingWeapon(); }

bool QVCompController::IsFindEnemy() const {
    const PartyMember* member = _compActor ? _compActor->GetPartyMember().get() : nullptr;
    return member && CompActor::IsEnemyAlive(member->myAlly, member->groupId);
}

// This and the condition methods below need an actor above this object; the two questions above
// also answer without one.
float QVCompController::GetActtackSpeedRatio() const { return _compActor->AttackSpeedRatio(); }

void QVCompController::AddCondtion(const ConditionObject& condition) {
    _compActor->AddCondition(*_compActor, condition);
}
void QVCompController::RemoveCondition(const ConditionObject& condition) { _compActor->RemoveCondition(condition); }
bool QVCompController::IsHaveCondition(const ConditionObject& condition) const {
    return _compActor->IsHaveCondition(condition);
}

// Its life

void QVCompController::ChangeAliveStatus(::AliveStatus status) {
    // SetAliveStatus has stored the new status before this runs, so AliveStatus() already returns
    // it here.
    switch (status) {
        case AliveStatus::None: break;
        case AliveStatus::Appearing:
            BeginAppearing();
            _compActor->SetFlip(_compActor->GetPartyMember()->myAlly == AllyFlagsType::Evil);
            if (const auto follower = _compActor->GetComponent<JTargetTransformFollower>()) follower->SetCompMove();
            SetOrder(kOrderOfModels);
            break;
        case AliveStatus::Alive:
            SetColor({});
            StandInPlace();
            Play(idleAnimHash);
            for (const Ref<CompWeaponSlot>& slot : weaponSlots) Arm(slot);
            // Alive can come again after ReviveReady, which leaves the listener on. Without this
            // removal a second entry could stand beside the first, and each hit would be reported
            // twice.
            _compActor->OnBeHit.Remove({this, &QVCompController::OnDamage});
            _compActor->OnBeHit.Add(this, &QVCompController::OnDamage);
            DrawAttackDelay();
            break;
        case AliveStatus::ReviveReady:
            SetColor(kFallen);
            Play(dieAniHash);
            break;
        case AliveStatus::Disappearing:
            // Takes back the speed that BeginAppearing set, so that the fall plays at normal pace.
            SetAnimationSpeed(1);
            _compActor->OnBeHit.Remove({this, &QVCompController::OnDamage});
            Play(dieAniHash);
            break;
        case AliveStatus::Disappeared: SetColor(kFallen); break;
    }
}

void QVCompController::BeginAppearing() {
    // A fast actor also enters faster, but a slow one not slower: a ratio of 1.5 gives 1.5, and
    // 0.5 gives 1.
    SetAnimationSpeed(std::max(1.f, _compActor->AttackSpeedRatio()));
    SetColor({});
    StandInPlace();
    Play(runAnimHash);
    for (QVCompBuff& buff : inGamebuffs) buff.Init(*_compActor);
}

void QVCompController::StandInPlace() const {
    // GoWithGround shifts the model and not the actor, so clearing the local position brings a
    // fallen model back to its actor.
    if (const auto model = Animation()) model->Object().SetLocalPosition({});
}

void QVCompController::Arm(const Ref<CompWeaponSlot>& slot) const {
    if (!slot) return;
    // Done at each change to Alive and not once in OnAwake, because the party member is the one
    // the actor has at that moment.
    slot->SetOwner(*_compActor, _compActor->GetPartyMember());
    slot->Init();
    slot->SetAttakOptionByAnimation();
}

// Its attacks

void QVCompController::DrawAttackDelay() {
    // A delay of 3 seconds at a ratio of 1.5 leaves 2 seconds.
    _attackEnableCheckTime = _compActor->AttackDelay() / _compActor->AttackSpeedRatio();
}

bool QVCompController::IsUsingAttackByAnimation() const {
    // The test for an empty list is also what allows OnFrame to call front().
    return UsingAutoAttack && !weaponSlots.empty() && _compActor->IsEnableWeapon();
}

/// On ground that scrolls, who stands has to walk, and who has fallen stays behind. His place on the field is kept: it
/// is saved. Whom a rival has hurt lies where the player can heal him.
void QVCompController::GoWithGround() {
    const auto model = Animation();
    if (!model) return;
    const float speed = CompBattleGameCamera::PresentGroundSpeed();
    model->SetWalking(speed > 0);
    // Relies on the order of the enum: whatever is declared after Alive counts as fallen. At speed
    // 2 and a frame of 0.05 seconds the model goes back 0.1 along z.
    if (speed > 0 && AliveStatus() > ::AliveStatus::Alive && _compActor->GetPartyMember()->IsHealthy())
        model->Object().SetPosition(model->Object().Position() - Vector3{0, 0, speed * Time::Delta()});
}

void QVCompController::OnFrame() {
    // Comes before the return below, because the fallen and those whose weapons rest must go with
    // the ground too.
    GoWithGround();
    if (!IsFighting()) return;
    if (IsUsingAttackByAnimation() && IsPlayingState(idleAnimHash)) {
        // The delay runs only in idle, so the length of the attack clip comes on top of it. If no
        // enemy is there when it ends, it stays at or below zero, and the attack starts in the
        // first frame that finds one.
        if (_attackEnableCheckTime <= 0 && !weaponSlots.front()->IsPlaying() && IsFindEnemy()) {
            DrawAttackDelay();
            Attack(attackAniHash, 1, 0);
        }
        _attackEnableCheckTime -= Time::Delta();
    }
    // Not reached outside a fight, so the buffs' time stands still there.
    for (QVCompBuff& buff : inGamebuffs) buff.Update(Time::Delta());
}

void QVCompController::Attack(std::string_view animation, float attackSpeed, int32_t index) {
    // Set before Play, so that an event raised as the clip starts already finds its slot.
    _shooingIndex = index;
    Play(animation, attackSpeed);
}

void QVCompController::Shoot(int32_t index) {
    // The weapons may have been stopped between the start of the clip and its event; the shot is
    // then dropped, and its buffs with it.
    if (!IsPlayWeapon() || !IsSlot(index)) return;
    weaponSlots[index]->Play();
    for (QVCompBuff& buff : inGamebuffs) buff.Apply();
}

void QVCompController::OnReceiveAnimEvent(std::string_view) {
    // The index stays set until idle, so a clip with three events shoots three times. Events in
    // other states fire nothing here.
    if (IsPlayingState(attackAniHash) && IsSlot(_shooingIndex)) Shoot(_shooingIndex);
}

void QVCompController::OnBeginAnimation(std::string_view) {
    if (!IsPlayingState(idleAnimHash)) return;
    // Slot 0 is left to finish by itself, which is why OnFrame asks whether it is still playing
    // before the next attack.
    if (_shooingIndex >= 1 && IsSlot(_shooingIndex)) weaponSlots[_shooingIndex]->Stop();
    _shooingIndex = -1;
}

void QVCompController::Stop_Weapon() {
    for (const Ref<CompWeaponSlot>& slot : weaponSlots) slot->Stop();
}
