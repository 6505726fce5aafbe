/*
 * Fixes the number of each stat, which is its position in the list.
 */
#pragma once

#include "engine/base/Names.h"

/// The values of a Stat, in the order in which the server lists them. Length is their count.
enum class StatType {
    // Damage is 0 and BaseAttackSpeed 25, which makes Length 26. A new stat goes where the server
    // puts it and always before Length, or the count is wrong.
    Damage,
    Defense,
    Hp,
    CriticalChance,
    CriticalDamage,
    IgnoreArmor,
    IgnoreDamage,
    ReinforceAttribute,
    IgnoreArmorResistance,
    IgnoreDamagePenetration,
    CriticalDodge,
    Dodge,
    HitRatio,
    AttackSpeed,
    BonusCriticalChance,
    BonusReinforceAttributeChance,
    BonusBossDamage,
    RecoveryHP,
    FinalDamageRate,
    DamageReflection,
    DefenseRatio,
    IgnoreArmorRatio,
    Stagger,
    StaggerHP,
    StaggerDefence,
    BaseAttackSpeed,
    Length
};
// Length has a name here too, so a name that is found need not be a stat.
NAMES(StatType, Damage, Defense, Hp, CriticalChance, CriticalDamage, IgnoreArmor, IgnoreDamage, ReinforceAttribute,
      IgnoreArmorResistance, IgnoreDamagePenetration, CriticalDodge, Dodge, HitRatio, AttackSpeed, BonusCriticalChance,
      BonusReinforceAttributeChance, BonusBossDamage, RecoveryHP, FinalDamageRate, DamageReflection, DefenseRatio,
      IgnoreArmorRatio, Stagger, StaggerHP, StaggerDefence, BaseAttackSpeed, Length);
