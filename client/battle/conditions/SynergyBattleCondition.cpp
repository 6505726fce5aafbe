/*
 * Keeps a mark on an actor and lets other synergy definitions act on it. One Apply restarts the
 * clock and shows the effect; the other raises the counter or gives the condition that it chooses.
 */
#include "client/battle/conditions/SynergyBattleCondition.h"

#include <algorithm>

#include "client/battle/actors/CompActor.h"

void SynergyBattleCondition::Apply() {
    _elapsedTime = 0;
    const Ref<JPoolObject>& original = _dataObject->holdEffect;
    // A renewed mark keeps the effect it holds instead of spawning a second one.
    if (!original || _holdEffect) return;
    const CompActor& actor = *_targetActor;
    const float size = actor.conditionEffectScale * CompActor::BASIC_SCALE();
    const FxRef effect = SpawnFx(original, actor.Object().Position(), actor.Object().Rotation(),
                                 {.scale = original->Object().LocalScale() * size,
                                  .layer = actor.EffectLayer(),
                                  .follow = actor.ConditionOptionPivot()});
    // An effect with a lifetime is not held, so each renewal spawns it again.
    if (!original->hasLifeTime) _holdEffect = effect;
}

void SynergyBattleCondition::Apply(ActorRef master, const SynergyConditionObject& synergy) {
    if (synergy.type == SynergyConditionObject::eType::Stack) {
        ++_stack;
        return;
    }
    if (!_targetActor->IsAlive() || synergy.conditionObjects.empty()) return;
    const int32_t last = int32_t(synergy.conditionObjects.size()) - 1;
    CompActor* const receiver = synergy.isTargetMaster ? master.Get() : _targetActor.Get();
    // With three conditions, a counter of 0 gives the first, and 5 is capped at index 2.
    if (receiver) receiver->AddCondition(master, *synergy.conditionObjects[std::min(_stack, last)]);
}
