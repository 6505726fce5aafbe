#pragma once

#include "client/battle/actors/AttackInfo.h"
#include "client/battle/animation/QVCompAnimation.h"
#include "client/battle/conditions/QVCompBuff.h"

class CompWeaponSlot;

/// Stands on an actor's model, and makes it run, stand, attack and fall as the actor fares. While the actor's weapons
/// run it attacks whenever its delay is over and an enemy of its group is alive; the events of that clip fire its
/// weapon.
class QVCompController : public QVCompAnimation, public IWeaponControll {
public:
    bool UsingAutoAttack = true;  // false: somebody else says when it attacks

    /// Plays this state. The events of its clips fire the weapon slot of this index.
    void Attack(std::string_view animation, float attackSpeed, int32_t index);
    /// Each shot may also put its buffs on friends.
    virtual void Shoot(int32_t index);

    /// Somebody of another side is alive in its group.
    bool IsFindEnemy() const;
    bool IsPlayWeapon() const;
    float GetActtackSpeedRatio() const;
    void AddCondtion(const ConditionObject& condition);
    void RemoveCondition(const ConditionObject& condition);
    bool IsHaveCondition(const ConditionObject& condition) const;
    Ref<CompActor> Actor() const { return _compActor; }

    void Stop_Weapon() override;
    void Play_Weapon() override {}  // the actor starts its own slots
    virtual void OnBeginGame() {}
    virtual void SetForceDamge(bool /*isForced*/) {}

    void OnBeginAnimation(std::string_view clip) override;
    void OnReceiveAnimEvent(std::string_view event) override;
    void OnAwake() override;
    void OnFrame() override;

protected:
    void ChangeAliveStatus(::AliveStatus status) override;
    /// The part of an entrance that all kinds share.
    void BeginAppearing();
    /// The actor was hit while it was alive, or about to come back.
    virtual void OnDamage(const DamageResultInfo& /*result*/) {}

    /// It is alive, and its weapons run.
    bool IsFighting() const { return IsPlayWeapon() && AliveStatus() == AliveStatus::Alive; }
    bool IsSlot(int32_t index) const { return index >= 0 && index < std::ssize(weaponSlots); }
    /// Makes it a slot that clips play, for this life.
    void Arm(const Ref<CompWeaponSlot>& slot) const;

    int32_t _shooingIndex = -1;  // the slot that the next event fires

private:
    void GoWithGround();
    void StandInPlace() const;
    bool IsUsingAttackByAnimation() const;
    void DrawAttackDelay();

    std::vector<Ref<CompWeaponSlot>> weaponSlots;  // the first is its basic attack
    std::vector<QVCompBuff> inGamebuffs;

    Ref<CompActor> _compActor;
    float _attackEnableCheckTime = 0;  // seconds until the next attack

    FIELDS(QVCompController, weaponSlots, inGamebuffs, UsingAutoAttack);
};
