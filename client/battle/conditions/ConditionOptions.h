#pragma once

#include "client/data/tables/dragons/Stat.h"

// What a condition can do to its bearer. Factors and ratios are fractions.

/// Does nothing unless it is enabled.
struct Option {
    bool enabled = false;

    FIELDS(Option, enabled);
};

/// A stun.
struct DragonActionLockOption : Option {
    bool lockAttack = false;
    bool lockSkill = false, lockPassive = false;  // nothing reads these

    FIELDS(DragonActionLockOption, lockAttack, lockSkill, lockPassive);
};

/// Changes of stats, each in the unit of its StatType.
struct StatOption : Option {
    float addAttack = 0, addDefence = 0, addignoreDefenceRatio = 0, addDefenseRatio = 0;
    float addHpRatio = 0;  // only described
    float addCriticalChance = 0, addCriticalDamage = 0, addIgnoreDefense = 0, addIgnoreDamage = 0;
    float addReinforceAttribute = 0, addIgnoreDefenseResistance = 0, addIgnoreDamagePenetration = 0;
    float addCriticalDodge = 0, addDodge = 0, addHitRatio = 0, addAttackSpeed = 0;
    float addBonusCriticalChance = 0, addBonusReinforceAttribute = 0, addBossDamage = 0;
    float staggerDefence = 0, recoveryHPRate = 0, finalDamageRate = 0, damageReflection = 0;

    /// 0 for the stats that no condition changes.
    float GetStatValue(StatType type) const;
    /// Adds all but `addHpRatio`, so many times. The same with a negative factor takes exactly that away again.
    void AddTo(Stat& stat, float factor) const;

    /// "Attack up by 12.5%"
    std::string GetStatStr(StatType type) const;
    /// Of all that it changes.
    std::string GetStatAllStr() const;

    FIELDS(StatOption, addAttack, addDefence, addignoreDefenceRatio, addDefenseRatio, addHpRatio, addCriticalChance,
           addCriticalDamage, addIgnoreDefense, addIgnoreDamage, addReinforceAttribute, addIgnoreDefenseResistance,
           addIgnoreDamagePenetration, addCriticalDodge, addDodge, addHitRatio, addAttackSpeed, addBonusCriticalChance,
           addBonusReinforceAttribute, addBossDamage, staggerDefence, recoveryHPRate, finalDamageRate,
           damageReflection);
};

/// Points that hits use up before the bearer's health.
struct ShieldOption : Option {
    float addRatio = 0;  // of the caster's full health
    int64_t addConst = 0;

    FIELDS(ShieldOption, addRatio, addConst);
};

/// Keeps its bearer alive without health.
struct ImmortalOption : Option {
    FIELDS(ImmortalOption);
};

struct ImmuneDamageOption : Option {
    FIELDS(ImmuneDamageOption);
};

/// Refuses new debuffs, and first removes those that run.
struct ImmuneOption : Option {
    FIELDS(ImmuneOption);
};

struct HealOption : Option {
    float value = 0;     // of the caster's attack
    float interval = 0;  // seconds; 0 heals once, when it is applied

    FIELDS(HealOption, value, interval);
};

/// The caster takes its bearer's hits.
struct ProtectorOption : Option {
    float value = 0;  // the part of the damage that reaches the caster

    FIELDS(ProtectorOption, value);
};

/// Removes other conditions of its bearer when it ends.
struct RemoveBuff : Option {
    bool deBuff = false;  // which kind
    int32_t count = 0;    // at most

    FIELDS(RemoveBuff, deBuff, count);
};

/// A killing hit lets its bearer rise again.
struct Revive : Option {
    FIELDS(Revive);
};

struct DamageOption : Option {
    float value = 0;     // of its bearer's full health
    float interval = 0;  // seconds; 0 hurts once, when it is applied

    FIELDS(DamageOption, value, interval);
};
