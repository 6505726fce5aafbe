/*
 * Turns an attack and its target into a damage result without touching anyone's hit points. The
 * attack's strength is multiplied by the critical factor, by what the attributes make of it and by
 * the share the defence lets through. Immunity, the boss bonus, the target's own rate and the
 * least share of health follow in that order, which matters because each works on the result of
 * the one before. The advantages come from a matrix that OnLoad fills from the table.
 */
#include "client/battle/actors/DamageManager.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "engine/values/Random.h"

namespace {

constexpr float kPercent = 0.01f;

struct Skill {
    float attributeBonus = 0, classBonus = 0;  // against this target
};

/// Of several entries for one target the last counts.
Skill SkillAgainst(const SkillAttackData& data, DamageAttributeType attribute, eCharacterClass characterClass) {
    Skill skill;
    for (const auto& entry : data.attributeDamage) {
        if (entry.attribute == attribute) skill.attributeBonus = entry.damageRate * kPercent;
    }
    for (const auto& entry : data.characterClassDamage) {
        if (entry.characterClass == characterClass) skill.classBonus = entry.damageRate * kPercent;
    }
    return skill;
}

/// What the target's defence leaves: at least a tenth.
double ShareThatPierces(const Stat& attacker, const Stat& target) {
    // A resistance of 1 cancels the attacker's armour piercing; more than that must not turn it
    // into extra defence.
    const double resistance = std::min(target.IgnoreArmorResistance, 1.0);
    // Defence 50 against piercing 40 with resistance 0.25: 30 of it works, 20 is left, and 1 - 20
    // / 120 lets about 83% through.
    const auto defence = float(target.GetDefence() - (1 - resistance) * attacker.GetIgnoreArmor());
    // Piercing more than there is gains nothing, and the divisor stays above 100.
    const float counted = std::max(defence, 0.1f);
    // Reached at a defence of 900; 1900 would leave 5% but still lets 10% through.
    return std::max(1 - counted / (counted + 100), 0.1f);
}

}  // namespace

void DamageManager::OnLoad() {
    // The rows must stand in the order of the attribute enum, whose values are the indices.
    // Without the table the matrix stays empty and every advantage is 0.
    const auto* attributes = FindTable<SubTable_Attribute>();
    if (!attributes) return;
    for (const SubTableItem_Attribute& row : attributes->Rows())
        _attributeMatrix.emplace_back(row.attributeAddDamage_Array.begin(), row.attributeAddDamage_Array.end());
}

DamageAttributeType DamageManager::GetDamageAttributeType(std::string_view attributeId) {
    return FromName<DamageAttributeType>(attributeId).value_or(DamageAttributeType::Unknown);
}

float DamageManager::AdvantageOf(DamageAttributeType attack, DamageAttributeType target) const {
    const auto row = size_t(attack), column = size_t(target);
    // A pair outside the matrix is neutral.
    return row < _attributeMatrix.size() && column < _attributeMatrix[row].size() ? _attributeMatrix[row][column] : 0;
}

float DamageManager::AttributeFactor(const AttackInfo& attackInfo, const SubTableItem_Character& target,
                                     float stageAttributeBouns) const {
    const DamageAttributeType targetAttribute = GetDamageAttributeType(target.mainAttributeId);
    const Skill skill = SkillAgainst(attackInfo.skillData, targetAttribute, target.characterClass);
    const float advantage = AdvantageOf(attackInfo.damageInfo.attributeId, targetAttribute);
    // Without an advantage neither the stage bonus nor the reinforcement counts: -0.5 with a skill
    // bonus of 0.2 gives 0.7.
    if (advantage <= 0) return 1 + advantage + skill.attributeBonus + skill.classBonus;
    const float reinforce = float(attackInfo.damageInfo.stat.ReinforceAttribute) + 1;
    // The class bonus is added last, so the reinforcement does not raise it. Advantage 0.5, skill
    // and stage 0.1 each, reinforcement 0.2 and class 0.3 give 1.7 * 1.2 + 0.3 = 2.34.
    return (1 + advantage + skill.attributeBonus + stageAttributeBouns) * reinforce + skill.classBonus;
}

DamageResultInfo DamageManager::Get_DamageResultInfo(const AttackInfo& attackInfo, CompActor& behitter,
                                                     float stageAttributeBouns) const {
    const std::shared_ptr<PartyMember>& target = behitter.GetPartyMember();
    if (!target || !attackInfo.partyMember) return {};
    const SubTableItem_Character& attackerRow = *attackInfo.partyMember->subTableItem;
    const SubTableItem_Character& targetRow = *target->subTableItem;
    const Stat& stat = attackInfo.damageInfo.stat;
    const SkillAttackData& skill = attackInfo.skillData;

    DamageResultInfo result{.attacker = attackInfo.compActor, .behitter = behitter};
    // The weapon's share and the skill's rate add up before they multiply: 0.5 and a rate of 50
    // make 1.
    result.initialDamage = stat.Attack * attackInfo.damageInfo.damageCoefficient * attackerRow.damageRatio *
                           (attackInfo.assignedDamageRatioOfWeapon + float(skill.normalDamageRate) * kPercent);

    // The skill raises the chance in proportion: 0.4 with 50 becomes 0.6, and a dodge of 0.5
    // halves that to 0.3. A chance of 0 stays 0.
    const double criticalChance = stat.CriticalChance * (1 + skill.criticalChance * kPercent);
    result.isCritical = criticalChance * (1 - target->currentStat.CriticalDodge) > Random::Shared().NextFloat();
    const double criticalFactor = result.isCritical ? stat.CriticalDamage * (1 + skill.criticalDamage * kPercent) : 1;

    double damage =
        ShareThatPierces(stat, target->currentStat) *
        (result.initialDamage * criticalFactor * AttributeFactor(attackInfo, targetRow, stageAttributeBouns));
    // The least damage of 1 is set before the next two factors, so a target with a rate of -0.5
    // can still bring it down to 0.5. The 0 of an immune target survives both.
    damage = behitter.IsImmuneDamage() ? 0 : std::max(damage, 1.0);
    if (targetRow.characterType == CharacterType::Boss) damage *= 1 + stat.BonusBossDamage;
    damage *= std::max(1 + target->currentStat.FinalDamageRate, 0.0);  // below 0 it would heal

    // As designed: a share of the health hurts even who is immune, and always looks critical.
    const double leastDamage = target->maxHp * attackInfo.pecentDamage * 0.01;
    // A floor, not an addition: with a share of 100, a damage of 150 stays 150. Percentages below
    // 1 are ignored.
    if (attackInfo.pecentDamage >= 1 && damage < leastDamage) {
        damage = leastDamage;
        result.isCritical = true;
    }
    result.displayDamage = damage;
    // As designed: common monsters show their damage, and do none.
    result.finalDamage = attackerRow.characterType == CharacterType::Monster ? 0 : damage;
    return result;
}
