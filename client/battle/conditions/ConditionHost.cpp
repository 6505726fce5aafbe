/*
 * Keeps the running conditions and synergy marks of one actor, from the test whether it takes them
 * to their end. A new condition passes Accepts and then goes to Begin, or to Renew if the same
 * definition already runs. Remove takes it off the list, undoes it and hands the object to a pool
 * shared by the world's actors, from which Take draws. The update methods end what has run out and
 * let the rest work.
 */
#include "client/battle/conditions/ConditionHost.h"

#include <algorithm>

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/conditions/CompConditionUISystem.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "engine/objects/PerWorld.h"

namespace {

/// Ended ones of all actors, whose memory the next ones get.
PerWorld<std::vector<std::shared_ptr<BattleCondition>>> idle;

}  // namespace

// Whatever a condition does may kill its bearer, send it back to its pool or end other conditions, so each step looks
// at the list anew. A condition leaves the list before it is undone.

bool ConditionHost::IsOnField() {
    const AliveStatus status = _actor.AliveStatus();
    return status != AliveStatus::None && status != AliveStatus::Disappeared;
}

// Compares definitions by address, so two with equal contents are different conditions. The result
// points into the list and holds only until that changes, which is why Renew and Remove take their
// own copy of the shared pointer.
const ConditionHost::SharedCondition* ConditionHost::FindCondition(const ConditionObject& condition) const {
    const auto found = std::ranges::find_if(
        _conditionList, [&](const SharedCondition& running) { return running->dataObject.Get() == &condition; });
    return found != _conditionList.end() ? &*found : nullptr;
}

int32_t ConditionHost::GetConditionCnt(bool isDebuff) const {
    return int32_t(std::ranges::count_if(
        _conditionList, [=](const SharedCondition& running) { return running->dataObject->isDebuff == isDebuff; }));
}

// With several protectors the one that came first is chosen.
const BattleCondition* ConditionHost::GetProtectorCondition() const {
    const auto found = std::ranges::find_if(
        _conditionList, [](const SharedCondition& running) { return running->HaveProectorCondition(); });
    return found != _conditionList.end() ? found->get() : nullptr;
}

// Beginning and renewing

void ConditionHost::AddCondition(ActorRef master, const ConditionObject& condition, int32_t stack, float effectMul) {
    if (!Accepts(condition, stack)) return;
    if (const SharedCondition* running = FindCondition(condition)) {
        Renew(*running, stack, effectMul);
    } else {
        Begin(master, condition, stack, effectMul);
    }
}

void ConditionHost::AddCondition(ActorRef master, std::span<const Ref<ConditionObject>> conditions) {
    for (const Ref<ConditionObject>& condition : conditions) AddCondition(master, *condition);
}

bool ConditionHost::Accepts(const ConditionObject& condition, int32_t stack) {
    if (!IsOnField()) return false;
    // This test comes first, so an immune actor gets its label even for a debuff that the later
    // tests would refuse.
    if (condition.isDebuff && !condition.dontRemoveForce && _actor.IsImmuneCondition()) {
        CompConditionUISystem::AddItem(_actor, condition, stack, true);
        return false;
    }
    if (condition.IsStun() && _actor.IsStunImmune()) return false;
    const eCharacterClass characterClass = _actor.GetPartyMember()->subTableItem->characterClass;
    return std::ranges::find(condition.excludeClassList, characterClass) == condition.excludeClassList.end();
}

void ConditionHost::Begin(ActorRef master, const ConditionObject& condition, int32_t stack, float effectMul) {
    if (!condition.hideApplyConditionEffect) CompConditionUISystem::AddItem(_actor, condition, stack, false);
    // Taken before Apply and tested after it, so that a bearer whose life ended meanwhile gets no
    // entry in the list.
    const ActorRef presentLife = _actor;
    // Caps the stack at the number of states: 5 becomes 3 when there are three. Without states the
    // cap is 1, for which GetCurrentStat gives null.
    const SharedCondition begun = Take({_actor, master, condition, std::min(stack, std::max(condition.MaxStack(), 1))});
    begun->Apply(effectMul);
    // The condition joins the list only after Apply, so until then IsHaveCondition doesn't find
    // it. With duration 0 it is undone at once and its object goes to the pool.
    if (condition.duration > 0 && presentLife && IsOnField()) {
        _conditionList.push_back(begun);
    } else {
        begun->Disapply();
        idle->push_back(begun);
    }
}

void ConditionHost::Renew(SharedCondition running, int32_t stack, float effectMul) {
    const ConditionObject& condition = *running->dataObject;
    const int32_t stackBefore = running->stack;
    // At the full stack nothing is undone or applied again, so the new `effectMul` has no effect.
    // The condition also keeps the caster with whom it began.
    if (stackBefore < condition.MaxStack()) {
        running->Disapply();
        // Undoing may have taken this condition off the list; applying it then would leave an
        // effect that no later Remove undoes.
        if (!IsHaveCondition(condition)) return;
        // With 2 running, 3 more and a maximum of 4, the stack becomes 4.
        running->stack = std::min(stackBefore + stack, condition.MaxStack());
        running->Apply(effectMul);
    }
    // A higher stack gets a label in any case. A mere renewal gets one only if some time has
    // passed, so several hits in the frame in which it began don't repeat the name.
    const bool isHigher = running->stack != stackBefore;
    if (isHigher || (!condition.hideTextEffectOnTimeOverlap && running->elapsedTime > 0))
        CompConditionUISystem::AddItem(_actor, condition, running->stack, false);
    if (condition.stackResetTime) running->elapsedTime = 0;
}

ConditionHost::SharedCondition ConditionHost::Take(BattleCondition condition) {
    // Who has asked for the list, or is in the middle of one's work, may still hold it.
    const auto free = std::ranges::find_if(*idle, [](const SharedCondition& ended) { return ended.use_count() == 1; });
    // A count of 1 means that only the pool holds the object. If each is still held elsewhere, a
    // new one is made.
    if (free == idle->end()) return std::make_shared<BattleCondition>(std::move(condition));
    // The last entry fills the gap, so nothing else has to shift; `taken` keeps the chosen object
    // alive meanwhile.
    const SharedCondition taken = std::exchange(*free, idle->back());
    idle->pop_back();
    *taken = std::move(condition);
    return taken;
}

// Ending

void ConditionHost::Remove(SharedCondition running) {
    // A nested call may have removed it already. Stopping here keeps it from being undone twice or
    // entering the pool twice.
    if (std::erase(_conditionList, running) == 0) return;
    running->Disapply();
    idle->push_back(std::move(running));
}

void ConditionHost::RemoveCondition(const ConditionObject& condition) {
    while (const SharedCondition* running = FindCondition(condition)) Remove(*running);
}

void ConditionHost::RemoveCondition(int32_t count, bool isDebuff) {
    const auto isRemovable = [=](const SharedCondition& running) {
        const ConditionObject& condition = *running->dataObject;
        return running->IsApplied() && condition.isDebuff == isDebuff && !condition.dontRemoveForce;
    };
    // Candidates are counted afresh in each round, as undoing one may change the list. If three
    // remain and the draw is 2, two are skipped and the third goes.
    for (; count > 0; --count) {
        const auto candidates = int32_t(std::ranges::count_if(_conditionList, isRemovable));
        if (candidates == 0) return;
        auto chosen = std::ranges::find_if(_conditionList, isRemovable);
        for (int32_t skipped = QVCommon::Rand(candidates); skipped > 0; --skipped)
            chosen = std::find_if(chosen + 1, _conditionList.end(), isRemovable);
        Remove(*chosen);
    }
}

void ConditionHost::RemoveCondition() {
    while (!_conditionList.empty()) Remove(_conditionList.front());
}

// Once a frame

void ConditionHost::UpdateCondition() {
    const auto isOver = [](const SharedCondition& running) {
        const ConditionObject& condition = *running->dataObject;
        return condition.useDuration && running->elapsedTime >= condition.duration;
    };
    // Runs backwards and clamps the index, as one Remove may take several entries away. If five
    // shrink to two at `i` = 5, `i` becomes 2 and entry 1 is next.
    for (size_t i = _conditionList.size(); i > 0; i = std::min(i - 1, _conditionList.size())) {
        if (isOver(_conditionList[i - 1])) Remove(_conditionList[i - 1]);
    }
    // Time is added after the check, so this frame's share counts only at the next call.
    for (const SharedCondition& running : _conditionList) running->elapsedTime += Time::Delta();
}

void ConditionHost::UpdateRunningConditions() {
    for (size_t i = 0; i < _conditionList.size();) {
        const SharedCondition running = _conditionList[i];
        if (running->Update()) Remove(running);
        // Advances only if this condition still has its place. If B at index 1 of A, B, C ends A,
        // then C has moved to index 1 and is next.
        if (i < _conditionList.size() && _conditionList[i] == running) ++i;
    }
}

void ConditionHost::ShowConditionsOnLayer(LayerType layer) {
    for (const SharedCondition& running : _conditionList) running->Set_LayerRecursively(layer);
}

// Synergies

void ConditionHost::AddCondition(ActorRef master, const SynergyConditionObject& synergy) {
    if (!IsOnField() || !QVCommon::RandRatio(synergy.Rate())) return;
    const bool isMarking = synergy.type == SynergyConditionObject::eType::Marking;
    auto mark = std::ranges::find(_synergyCondition, synergy.sysnergy, &SynergyBattleCondition::Sysnergy);
    if (mark == _synergyCondition.end()) {
        // Only a marking synergy can create the mark; the other types need one with the same
        // `sysnergy` and are dropped without it.
        if (!isMarking) return;
        mark = _synergyCondition.emplace(mark, _actor, synergy);
    }
    isMarking ? mark->Apply() : mark->Apply(master, synergy);
    CompConditionUISystem::AddItem(_actor, synergy);
}

void ConditionHost::UpdateSysnergyCondition() {
    for (size_t i = 0; i < _synergyCondition.size();) {
        SynergyBattleCondition& mark = _synergyCondition[i];
        mark.Update(Time::Delta());
        if (mark.IsFinished()) {
            mark.DisApply();
            _synergyCondition.erase(_synergyCondition.begin() + ptrdiff_t(i));
        } else {
            ++i;
        }
    }
}

void ConditionHost::RemoveSynergyCondition() {
    for (SynergyBattleCondition& mark : _synergyCondition) mark.DisApply();
    _synergyCondition.clear();
}
