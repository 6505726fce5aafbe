#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/conditions/ConditionObject.h"

/// A condition at work on one actor, which hosts it and counts its time.
class BattleCondition {
public:
    BattleCondition(CompActor& bearer, ActorRef caster, const ConditionObject& definition, int32_t stacks)
        : master(caster), dataObject(definition), stack(stacks), _compActor(bearer) {}

    /// Does to its bearer what the present stack says, times `effectMul` where that counts.
    void Apply(float effectMul);
    /// Undoes exactly that, once.
    void Disapply();
    bool IsApplied() const { return _isApplied; }
    /// Once a frame while its bearer is alive. True: it has ended by itself.
    bool Update();

    /// Null when the definition has none for this stack: it does nothing then, and ends.
    const ConditionObject::State* GetCurrentStat() const { return dataObject->GetState(stack); }
    bool HaveProectorCondition() const;
    void Set_LayerRecursively(LayerType layer);

    ActorRef master;  // empty once that has left
    Ref<const ConditionObject> dataObject;
    float elapsedTime = 0;  // seconds
    int32_t stack;          // from 1

private:
    void ChangeStats(const StatOption& option, float factor);
    void AddShield(const ShieldOption& option);
    void EndImmortality();
    void SetDamage(const DamageOption& option);
    void RecoveryHP(const HealOption& option);
    void ShowEffects();
    void ShowMasterEffect(const JPoolObject& original);
    void TellChange();

    Ref<CompActor> _compActor;
    bool _isApplied = false;
    float _multiplyValue = 1;
    int64_t _addedShield = 0;
    float _damageCountdown = 0, _healCountdown = 0;  // seconds until the next tick; 0: not begun
    FxRef _holdEffect, _masterHoldEffect;            // those that don't end by themselves
};
