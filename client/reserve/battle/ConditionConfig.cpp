/*
 * Finds the prefab that marks a rise or fall of a stat. A constant table links stat types to the
 * fields that hold their prefabs, and GetStatPrefab searches it from the top.
 */
#include "client/reserve/battle/ConditionConfig.h"

COMPONENT(ConditionConfig);

namespace {

// Holds a pointer to a member instead of an object, so one table serves each ConditionConfig; the
// instance comes in at the lookup.
struct StatMark {
    StatType type;
    ConditionConfig::StatItem ConditionConfig::* item;
};

// Field names do not always follow the stat's: IgnoreArmor, for one, is kept in
// ignoreDefenseStatItem. A stat without a row here has no mark.
constexpr StatMark kStatMarks[] = {
    {StatType::Damage, &ConditionConfig::damageStatItem},
    {StatType::Defense, &ConditionConfig::defenseStatItem},
    {StatType::CriticalChance, &ConditionConfig::criticalChanceStatItem},
    {StatType::CriticalDamage, &ConditionConfig::criticalDamageStatItem},
    {StatType::IgnoreArmor, &ConditionConfig::ignoreDefenseStatItem},
    {StatType::IgnoreDamage, &ConditionConfig::ignoreDamageStatItem},
    {StatType::ReinforceAttribute, &ConditionConfig::reinforceAttributeStatItem},
    {StatType::IgnoreArmorResistance, &ConditionConfig::ignoreDefenseResistanceStatItem},
    {StatType::IgnoreDamagePenetration, &ConditionConfig::ignoreDamagePenetrationStatItem},
    {StatType::CriticalDodge, &ConditionConfig::criticalDodgeStatItem},
    {StatType::Dodge, &ConditionConfig::dodgeStatItem},
    {StatType::HitRatio, &ConditionConfig::hitRatioStatItem},
    {StatType::AttackSpeed, &ConditionConfig::attackSpeedStatItem},
    {StatType::BonusCriticalChance, &ConditionConfig::bonusCriticalChanceStatItem},
    {StatType::BonusReinforceAttributeChance, &ConditionConfig::bonusReinforceAttributeStatItem},
    {StatType::BonusBossDamage, &ConditionConfig::bonusBossDamageItem},
};

}  // namespace

Ref<GameObject> ConditionConfig::GetStatPrefab(StatType type, bool increase) const {
    for (const StatMark& mark : kStatMarks) {
        // A stat that is listed may still give an empty result, when its prefab was not set.
        if (mark.type == type) return increase ? (this->*mark.item).increasePrefab : (this->*mark.item).decreasePrefab;
    }
    return nullptr;
}
