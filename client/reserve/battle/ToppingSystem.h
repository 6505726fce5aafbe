#pragma once

#include <memory>

#include "client/battle/actors/ActorTypes.h"

class ActorToppingObject;
class CompActor;
class PartyMember;
struct DamageResultInfo;

/// Runs the toppings of one side. So far none has any effect.
class ToppingSystem {
public:
    explicit ToppingSystem(AllyFlagsType side) : allyType(side) {}

    /// Whom a topping of this side means.
    static AllyFlagsType GetAllyType(AllyFlagsType side, AllyRelationType relation);

    void Init(const std::vector<std::shared_ptr<PartyMember>>& /*members*/) {}
    void Update(float /*deltaTime*/) {}
    void ProcessCondition(const ActorToppingObject& /*topping*/, CompActor& /*actor*/) {}
    void OnKill(const ActorToppingObject& /*topping*/, const DamageResultInfo& /*result*/) {}
    void OnBeHit(const ActorToppingObject& /*topping*/, const DamageResultInfo& /*result*/) {}

    AllyFlagsType allyType;
};
