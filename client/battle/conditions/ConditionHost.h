#pragma once

#include <memory>
#include <span>

#include "client/battle/conditions/BattleCondition.h"
#include "client/battle/conditions/SynergyBattleCondition.h"

/// What an actor does with its conditions and synergies. What it turns down is dropped without a word, but
/// for an immune actor's label.
class ConditionHost {
public:
    /// Renews the one that runs, or begins it. A hit may bring several stacks, and a lucky throw a stronger effect.
    void AddCondition(ActorRef master, const ConditionObject& condition, int32_t stack = 1, float effectMul = 1);
    void AddCondition(ActorRef master, std::span<const Ref<ConditionObject>> conditions);
    bool IsHaveCondition(const ConditionObject& condition) const { return FindCondition(condition) != nullptr; }
    int32_t GetConditionCnt(bool isDebuff) const;
    /// Null when nobody takes hits for it.
    const BattleCondition* GetProtectorCondition() const;
    /// In the order in which they came.
    std::span<const std::shared_ptr<BattleCondition>> Conditions() const { return _conditionList; }

    void RemoveCondition(const ConditionObject& condition);
    /// Up to so many, drawn at random. Some can't be removed so.
    void RemoveCondition(int32_t count, bool isDebuff);
    void RemoveCondition();

    void AddCondition(ActorRef master, const SynergyConditionObject& synergy);
    void RemoveSynergyCondition();

    bool conditionOptionUIRefresh = false;  // its icons must be drawn anew

protected:
    explicit ConditionHost(CompActor& actor) : _actor(actor) {
        _conditionList.reserve(8);  // so that few fights need more
    }

    // Once a frame while it is alive

    void UpdateCondition();          // ends those whose time is over, and ages the others
    void UpdateRunningConditions();  // their own work, at whose end some end themselves
    void UpdateSysnergyCondition();

    void ShowConditionsOnLayer(LayerType layer);

private:
    using SharedCondition = std::shared_ptr<BattleCondition>;

    bool IsOnField();
    bool Accepts(const ConditionObject& condition, int32_t stack);
    const SharedCondition* FindCondition(const ConditionObject& condition) const;
    void Begin(ActorRef master, const ConditionObject& condition, int32_t stack, float effectMul);
    void Renew(SharedCondition running, int32_t stack, float effectMul);
    SharedCondition Take(BattleCondition condition);
    void Remove(SharedCondition running);

    CompActor& _actor;
    std::vector<SharedCondition> _conditionList;
    std::vector<SynergyBattleCondition> _synergyCondition;
};
