#pragma once

#include "client/battle/actors/AttackInfo.h"
#include "client/battle/actors/IAlive.h"
#include "client/battle/field/QVCompAnimation.h"

class CompWeaponSlot;
class ConditionObject;

/// Stands on an actor's model, and makes it run, stand, attack and fall as the actor fares. While the actor's weapons
/// run it attacks whenever its delay is over and an enemy of its group is alive; the events of that clip fire its
/// weapon.
class QVCompController : public QVCompAnimation, public IWeaponControll {
public:
    bool UsingAutoAttack = true;  // false: somebody else says when it attacks

    /// Plays this state, whose events fire the weapon slot of this index.
    void Attack(std::string_view animation, float attackSpeed, int32_t index);
    virtual void Shoot(int32_t index);

    bool IsFindEnemy() const;
    bool IsPlayWeapon() const;
    float GetActtackSpeedRatio() const;
    void AddCondtion(const ConditionObject& condition);
    void RemoveCondition(const ConditionObject& condition);
    bool IsHaveCondition(const ConditionObject& condition) const;
    CompActor* Actor() const { return _compActor.Get(); }

    void Stop_Weapon() override;
    void Play_Weapon() override {}  // the actor starts its own slots
    virtual void OnBeginGame() {}
    virtual void SetForceDamge(bool /*isForced*/) {}

    void OnAwake() override;
    void OnFrame() override;

protected:
    void ChangeAliveStatus(::AliveStatus status) override;
    void OnBeginAnimation(std::string_view clip) override;
    void OnReceiveAnimEvent(std::string_view event) override;
    /// The actor was hit.
    virtual void OnDamage(const DamageResultInfo& /*result*/) {}
    bool IsSlot(int32_t index) const { return index >= 0 && index < std::ssize(weaponSlots); }

    std::vector<Ref<CompWeaponSlot>> weaponSlots;  // the first is its basic attack
    int32_t _shooingIndex = -1;                    // that the next event fires

private:
    bool IsUsingAttackByAnimation() const;
    bool IsEnableWeaponUseByAttackAnimation() const;
    void DrawAttackDelay();

    Ref<CompActor> _compActor;
    float _attackEnableCheckTime = 0;  // seconds until the next attack

    FIELDS(QVCompController, weaponSlots, UsingAutoAttack);
};
