/*
 * Declares small components that each answer one value of a topping as text. Two interfaces tell
 * the kinds of toppings apart, and a class that serves both derives from both and overrides
 * GetParamStr once for each. Describers can be chained: some hold a reference to another and ask
 * it about the object linked to the topping. Most overrides are private, so they are reached
 * through the interfaces.
 */
#pragma once

#include "client/battle/conditions/Toppings.h"

// The global one, for conditions; the toppings have nested types of the same name.
class DescParam;

using ActorDescParam = ActorToppingObject::DescParam;
using BattleDescParam = BattleToppingObject::DescParam;

// Of both kinds of toppings

class TimeDescParam : public Component, public ActorDescParam, public BattleDescParam {
public:
    // Both kinds carry a TimeOption, so each overload only takes it out and a subclass writes
    // Describe once.
    std::string GetParamStr(const ActorToppingObject& topping) const override { return Describe(topping.timeOption); }
    std::string GetParamStr(const BattleToppingObject& topping) const override { return Describe(topping.timeOption); }

    FIELDS(TimeDescParam);

private:
    // Private, yet a subclass can override it; it just can't be called from there. Being pure, it
    // keeps this class from being created by itself.
    virtual std::string Describe(const TimeOption& time) const = 0;
};

// Reads the delay for either kind of topping.
class TimeDelayDescParam : public TimeDescParam {
    std::string Describe(const TimeOption& time) const override;
    FIELDS(TimeDelayDescParam);
};

// Reads the interval for either kind of topping.
class TimeIntervalDescParam : public TimeDescParam {
    std::string Describe(const TimeOption& time) const override;
    FIELDS(TimeIntervalDescParam);
};

// Reads the count for either kind of topping.
class TimeCountDescParam : public TimeDescParam {
    std::string Describe(const TimeOption& time) const override;
    FIELDS(TimeCountDescParam);
};

// Answers the chance as a percentage, 0.3 as 30.
class ChanceDescParam : public Component, public ActorDescParam, public BattleDescParam {
    std::string GetParamStr(const ActorToppingObject& topping) const override;
    std::string GetParamStr(const BattleToppingObject& topping) const override;
    FIELDS(ChanceDescParam);
};

// Of an actor's

class HpRatioDescParam : public Component, public ActorDescParam {
    // The ratio is stored as a share, so 0.5 is shown as 50.
    std::string GetParamStr(const ActorToppingObject& topping) const override;
    FIELDS(HpRatioDescParam);
};

class AddStackDescParam : public Component, public ActorDescParam {
    std::string GetParamStr(const ActorToppingObject& topping) const override;
    FIELDS(AddStackDescParam);
};

/// What another says of the condition.
class ConditionDescParam : public Component, public ActorDescParam {
    std::string GetParamStr(const ActorToppingObject& topping) const override;

    // The leading colons are needed: inside this class the plain name finds the base's own
    // DescParam, which describes toppings and not conditions.
    Ref<::DescParam> descParam;
    FIELDS(ConditionDescParam, descParam);
};

/// What another says of the linked topping.
class BattleToppingDescParam : public Component, public ActorDescParam {
    std::string GetParamStr(const ActorToppingObject& topping) const override;

    // Takes a battle's topping, though this class itself is asked about an actor's.
    Ref<BattleDescParam> descParam;
    FIELDS(BattleToppingDescParam, descParam);
};

// Of a battle's

class StateTypeDescParam : public Component, public BattleDescParam {
    std::string GetParamStr(const BattleToppingObject& topping) const override;
    FIELDS(StateTypeDescParam);
};

// Words the relation from the topping's own view, with no regard to which side it belongs to.
class AllyTypeDescParam : public Component, public BattleDescParam {
    std::string GetParamStr(const BattleToppingObject& topping) const override;
    FIELDS(AllyTypeDescParam);
};

// Answers all attributes in one text, as local names instead of ids.
class AttributeIdListDescParam : public Component, public BattleDescParam {
    std::string GetParamStr(const BattleToppingObject& topping) const override;
    FIELDS(AttributeIdListDescParam);
};

class TargetCountDescParam : public Component, public BattleDescParam {
    std::string GetParamStr(const BattleToppingObject& topping) const override;
    FIELDS(TargetCountDescParam);
};

class OverlapTypeDescParam : public Component, public BattleDescParam {
    std::string GetParamStr(const BattleToppingObject& topping) const override;
    FIELDS(OverlapTypeDescParam);
};

/// What another says of the linked topping.
class ActorToppingDescParam : public Component, public BattleDescParam {
    std::string GetParamStr(const BattleToppingObject& topping) const override;

    // May itself be a BattleToppingDescParam, which leads on to a further topping.
    Ref<ActorDescParam> descParam;
    FIELDS(ActorToppingDescParam, descParam);
};
