/*
 * Fills two panels, a list of one dragon's final stats and an explanation of a single stat. Both
 * look the dragon up afresh by id through StatOf and turn numbers into text through Readable, so
 * the same stat reads alike in both. A tap in the list hands the stored id and the stat type to
 * the explanation, which is filled first and then shown.
 */
#include "client/ui/collection/DetailPopups.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_StatType.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"

COMPONENT(CompGUIPop_Detail_DragonStat);
COMPONENT(CompGUIPop_Detail_StatInformation);

namespace {

// Empty for an unknown id and for a character without an evolution set, so callers must test the
// result before they read it.
std::optional<Stat> StatOf(std::string_view characterId) {
    const auto* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(characterId);
    if (!dragon || !dragon->DataEvolSet()) return std::nullopt;
    return CompCharStatManager::Get_FinalStat(*dragon, DataCharacter::kOwnAwaken);
}

/// Attack and health are amounts, all else is a share or a plain number.
std::string Readable(const Stat& stat, StatType type) {
    const double value = stat.Get_Value(type);
    if (type == StatType::Damage || type == StatType::Hp) return CompGUINumberSimplyManager::ApplyNumberSimply(value);
    const auto* row = Tables().Get<SubTable_StatType>().Get_Item(type);
    // A row with multiply 100 marks a share: 0.25 goes to PercentText as 25. A type without a row
    // is written as a plain number.
    const bool isShare = row && row->multiply == 100;
    return isShare ? PercentText(value * 100, "0.##") : FormatValue(value, "0.##");
}

}  // namespace

void CompGUIPop_Detail_DragonStat::Close() {
    // One layer goes per call: while the explanation is open only that is hidden, and the next
    // call closes the list.
    if (information->Object().IsActive()) return Hide(information);
    Object().SetActive(false);
}

void CompGUIPop_Detail_DragonStat::OnClickStat(StatType type) const {
    information->Set(_characterId, type);
    Show(information);
}

void CompGUIPop_Detail_DragonStat::Set(std::string_view characterId) {
    _characterId = characterId;
    // An explanation left open would still speak of the dragon set before.
    Hide(information);
    const std::optional<Stat> stat = StatOf(characterId);
    if (!stat) return;
    const std::pair<Ref<Label>, StatType> lines[] = {
        {damageText, StatType::Damage},
        {defenseText, StatType::Defense},
        {hpText, StatType::Hp},
        {criChanceText, StatType::CriticalChance},
        {criDamageText, StatType::CriticalDamage},
        {ignoreDefenseText, StatType::IgnoreArmor},
        {ignoreDamageText, StatType::IgnoreDamage},
        {reinforceAttributeText, StatType::ReinforceAttribute},
        {ignoreArmorResistanceText, StatType::IgnoreArmorResistance},
        {ignoreDamagePenetrationText, StatType::IgnoreDamagePenetration},
        {criticalDodgeText, StatType::CriticalDodge},
        {dodgeText, StatType::Dodge},
        {bonusCriticalChanceText, StatType::BonusCriticalChance},
        {bonusReinforceAttributeChanceText, StatType::BonusReinforceAttributeChance},
    };
    for (const auto& [label, type] : lines) {
        label->text = Readable(*stat, type);
        // The raw value decides, not the rounded text, so only an exact zero gets the caption
        // look.
        label->look = stat->Get_Value(type) == 0 ? TextLook::Caption : TextLook::Value;
    }
}

void CompGUIPop_Detail_StatInformation::Set(std::string_view characterId, StatType type) {
    const std::optional<Stat> stat = StatOf(characterId);
    const auto* row = Tables().Get<SubTable_StatType>().Get_Item(type);
    // Both lookups come before the first label is written, so the three texts change together or
    // not at all.
    if (!stat || !row) return;
    statNameText->text = Text(row->strName);
    statDescText->text = Text(row->strDesc);
    currAmountText->text = Readable(*stat, type);
}
