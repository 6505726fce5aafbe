#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/conditions/SynergyConditionObject.h"

/// A mark on one actor, with a counter that others raise and make use of.
class SynergyBattleCondition {
public:
    SynergyBattleCondition(CompActor& marked, const SynergyConditionObject& marking)
        : _dataObject(marking), _targetActor(marked) {}

    /// Its number, of which an actor has one.
    int32_t Sysnergy() const { return _dataObject->sysnergy; }
    int32_t Stack() const { return _stack; }

    /// Marks the actor, or renews the mark.
    void Apply();
    /// Another definition of its number: raises the counter, or gives a condition that the counter chooses.
    void Apply(ActorRef master, const SynergyConditionObject& synergy);
    void DisApply() { _holdEffect.Release(); }
    void Update(float deltaTime) { _elapsedTime += deltaTime; }
    bool IsFinished() const { return !_dataObject || _elapsedTime >= _dataObject->duration; }

private:
    Ref<const SynergyConditionObject> _dataObject;
    Ref<CompActor> _targetActor;
    float _elapsedTime = 0;  // seconds
    int32_t _stack = 0;
    FxRef _holdEffect;
};
