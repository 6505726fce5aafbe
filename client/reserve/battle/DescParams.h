/*
 * Declares the params that a condition's description is put together from. Each overrides
 * GetParamStr to give one piece of text for a ConditionObject. Those that derive from
 * ConditionStateDescParam carry a stack count as well, though not each of them reads it.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/battle/conditions/DescParam.h"

class ConditionObject;

/// About what the condition does at so many stacks.
class ConditionStateDescParam : public DescParam {
public:
    // Chooses the state to describe; a count that the condition has no state for shows as
    // "[Error]".
    int32_t stack = 1;

    FIELDS(ConditionStateDescParam, stack);
};

class NameDescParam : public DescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(NameDescParam);
};

// Gives the bare number, without a unit.
class DurationDescParam : public DescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(DurationDescParam);
};

class MaxStackDescParam : public DescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(MaxStackDescParam);
};

// The text is the same for any condition, as the argument is not read.
class StopWeaponDescParam : public DescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(StopWeaponDescParam);
};

class StatDescParam : public ConditionStateDescParam {
public:
    bool showAll = true;  // all that it changes, not only this one:
    StatType statType = StatType::Damage;

private:
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(StatDescParam, showAll, statType);
};

// Reads the added ratio of the state's shield; ShieldConstDescParam reads the added constant of
// the same shield.
class ShieldRatioDescParam : public ConditionStateDescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(ShieldRatioDescParam);
};

class ShieldConstDescParam : public ConditionStateDescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(ShieldConstDescParam);
};

// This and the two below inherit the stack count but give the same text whatever it is.
class ImmortalDescParam : public ConditionStateDescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(ImmortalDescParam);
};

class ImmuneDamageDescParam : public ConditionStateDescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(ImmuneDamageDescParam);
};

class ImmuneDescParam : public ConditionStateDescParam {
    std::string GetParamStr(const ConditionObject& condition) const override;
    FIELDS(ImmuneDescParam);
};
