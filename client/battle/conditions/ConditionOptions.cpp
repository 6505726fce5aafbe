/*
 * Applies a StatOption to a Stat and describes it in words. One table ties each amount to its
 * StatType: AddTo walks it to change the stats, and GetStatValue searches it for the texts. None
 * of these methods looks at `enabled`, so that is up to the caller.
 */
#include "client/battle/conditions/ConditionOptions.h"

#include <cmath>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/dragons/SubTable_StatType.h"
#include "engine/values/Strings.h"

namespace {

struct StatChange {
    float StatOption::* amount;
    StatType type;
};

// A StatType without a row here isn't changed by AddTo, and GetStatValue gives 0 for it, except
// for Hp.
constexpr StatChange kStatChanges[] = {
    {&StatOption::addAttack, StatType::Damage},
    {&StatOption::addDefence, StatType::Defense},
    {&StatOption::addDefenseRatio, StatType::DefenseRatio},
    {&StatOption::addignoreDefenceRatio, StatType::IgnoreArmorRatio},
    {&StatOption::addCriticalChance, StatType::CriticalChance},
    {&StatOption::addCriticalDamage, StatType::CriticalDamage},
    {&StatOption::addIgnoreDefense, StatType::IgnoreArmor},
    {&StatOption::addIgnoreDamage, StatType::IgnoreDamage},
    {&StatOption::addReinforceAttribute, StatType::ReinforceAttribute},
    {&StatOption::addIgnoreDefenseResistance, StatType::IgnoreArmorResistance},
    {&StatOption::addIgnoreDamagePenetration, StatType::IgnoreDamagePenetration},
    {&StatOption::addCriticalDodge, StatType::CriticalDodge},
    {&StatOption::addDodge, StatType::Dodge},
    {&StatOption::addHitRatio, StatType::HitRatio},
    {&StatOption::addAttackSpeed, StatType::AttackSpeed},
    {&StatOption::addBonusCriticalChance, StatType::BonusCriticalChance},
    {&StatOption::addBonusReinforceAttribute, StatType::BonusReinforceAttributeChance},
    {&StatOption::addBossDamage, StatType::BonusBossDamage},
    {&StatOption::finalDamageRate, StatType::FinalDamageRate},
    {&StatOption::damageReflection, StatType::DamageReflection},
    {&StatOption::recoveryHPRate, StatType::RecoveryHP},
    {&StatOption::staggerDefence, StatType::StaggerDefence},
};

}  // namespace

float StatOption::GetStatValue(StatType type) const {
    // `addHpRatio` has no row in the table, which keeps AddTo from adding it, so it is answered
    // here for the texts.
    if (type == StatType::Hp) return addHpRatio;
    for (const StatChange& change : kStatChanges) {
        if (change.type == type) return this->*change.amount;
    }
    return 0;
}

// Each amount is rounded to a float first: a double adds and takes away a few of those without any error, in any order.
void StatOption::AddTo(Stat& stat, float factor) const {
    // Negating the factor only flips the sign of the product: 0.1 times -2 cancels 0.1 times 2.
    for (const StatChange& change : kStatChanges) stat.Add_Value(change.type, this->*change.amount * factor);
}

std::string StatOption::GetStatStr(StatType type) const {
    const float value = GetStatValue(type);
    // The number loses its sign and the word carries it: -0.125 gives 12.5 and the word for a
    // reduction. A value of 0 would also read as a reduction, but GetStatAllStr leaves those out.
    return Text(StringId::Str_UI_ETC_StatValueUpDownText, GetLocalizedName(type, Tables()),
                PercentText(std::abs(value * 100), "#,0.##"),
                Text(value > 0 ? StringId::Str_Word_Increase : StringId::Str_Word_Reduction));
}

std::string StatOption::GetStatAllStr() const {
    std::vector<std::string> texts;
    // Goes by the order of StatType, not that of the table, so moving rows there doesn't reorder
    // the text.
    for (int i = 0; i < int(StatType::Length); ++i) {
        const auto type = static_cast<StatType>(i);
        if (GetStatValue(type) != 0) texts.push_back(GetStatStr(type));
    }
    return Join(texts, ", ");
}
