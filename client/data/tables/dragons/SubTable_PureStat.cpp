/*
 * Spreads the flat columns of the StatPure file over the nested Stat of each row, so that a bonus
 * arrives as one value.
 */
#include "client/data/tables/dragons/SubTable_PureStat.h"

// The dotted paths reach into `stat`, and must change with the names of its members. Damage fills
// Attack and Hp fills MaxHp; the other columns share their member's name.
TABLE(SubTable_PureStat, .files = {"StatPure"},
      .columns = {{"Damage", "stat.Attack"},
                  {"Defense", "stat.Defense"},
                  {"Hp", "stat.MaxHp"},
                  {"CriticalChance", "stat.CriticalChance"},
                  {"CriticalDamage", "stat.CriticalDamage"},
                  {"IgnoreArmor", "stat.IgnoreArmor"},
                  {"IgnoreDamage", "stat.IgnoreDamage"},
                  {"ReinforceAttribute", "stat.ReinforceAttribute"},
                  {"IgnoreArmorResistance", "stat.IgnoreArmorResistance"},
                  {"IgnoreDamagePenetration", "stat.IgnoreDamagePenetration"},
                  {"CriticalDodge", "stat.CriticalDodge"},
                  {"Dodge", "stat.Dodge"},
                  {"AttackSpeed", "stat.AttackSpeed"},
                  {"BonusCriticalChance", "stat.BonusCriticalChance"},
                  {"BonusReinforceAttributeChance", "stat.BonusReinforceAttributeChance"}});
