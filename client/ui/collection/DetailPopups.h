/*
 * Declares two panels that work as a pair: the list of a dragon's stats owns the way to the
 * explanation, fills it on a tap and shows or hides it. Each is filled through its Set, which
 * takes the dragon's id.
 */
#pragma once

#include "engine/Component.h"

class CompGUIPop_Detail_StatInformation;
class Label;
enum class StatType;

// What a dragon's pages open beside themselves.

/// All that it has in a fight. What is tapped explains itself.
class CompGUIPop_Detail_DragonStat : public Component {
public:
    void Set(std::string_view characterId);
    /// The explanation first.
    void Close();

private:
    // Const although it opens a panel, since only the object behind the reference changes.
    void OnClickStat(StatType type) const;

    Ref<Label> damageText, defenseText, hpText, criChanceText, criDamageText, ignoreDefenseText, ignoreDamageText,
        reinforceAttributeText, ignoreArmorResistanceText, ignoreDamagePenetrationText, criticalDodgeText, dodgeText,
        bonusCriticalChanceText, bonusReinforceAttributeChanceText;
    Ref<CompGUIPop_Detail_StatInformation> information;
    // Kept from the last Set, because a tap brings only the stat type.
    std::string _characterId;

    FIELDS(CompGUIPop_Detail_DragonStat, damageText, defenseText, hpText, criChanceText, criDamageText,
           ignoreDefenseText, ignoreDamageText, reinforceAttributeText, ignoreArmorResistanceText,
           ignoreDamagePenetrationText, criticalDodgeText, dodgeText, bonusCriticalChanceText,
           bonusReinforceAttributeChanceText, information);
    ACTIONS(CompGUIPop_Detail_DragonStat, Close, OnClickStat);
};

/// What one of its stats means.
class CompGUIPop_Detail_StatInformation : public Component {
public:
    // Fills the texts only; showing the panel is left to the caller.
    void Set(std::string_view characterId, StatType type);

private:
    void Close() { Object().SetActive(false); }

    Ref<Label> statNameText, statDescText, currAmountText;

    FIELDS(CompGUIPop_Detail_StatInformation, statNameText, statDescText, currAmountText);
    ACTIONS(CompGUIPop_Detail_StatInformation, Close);
};
