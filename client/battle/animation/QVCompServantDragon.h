#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/MinMaxRandom.h"
#include "client/battle/animation/QVCompAnimation.h"

class CompWeaponSlot;

/// A small dragon that flies along with an actor and attacks for it, in a rhythm of its own, while that one's weapons
/// run.
class QVCompServantDragon : public QVCompAnimation {
public:
    /// From now on it belongs to this actor, and its weapons fly along with that object.
    void Init(CompActor& actor, Ref<GameObject> followed);
    void SetDie();

    /// Fires the first weapon slot.
    void Shot();
    void Stop_Weapon();

    // A tag that is added twice is removed twice.
    void AddPauseWeaponTag(std::string_view tag);
    void RemovePauseTag(std::string_view tag);
    void ClearPauseWeaponTag();

    void OnReceiveAnimEvent(std::string_view event) override;
    void OnFrame() override;

protected:
    /// One that belongs to an actor's model serves that actor.
    void ChangeAliveStatus(::AliveStatus status) override;

private:
    bool IsUsingAttackByAnimation() const;
    bool IsEnableWeaponUseByAttackAnimation() const;

    std::vector<Ref<CompWeaponSlot>> weaponSlots;
    MinMaxRandom attackAnimationWaitTime{0.5f, 1.3f};  // seconds between two attacks

    float _attackEnableCheckTime = 0;  // seconds until the next attack
    ActorRef _compActor;

    FIELDS(QVCompServantDragon, weaponSlots, attackAnimationWaitTime);
};
