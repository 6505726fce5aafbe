#pragma once

#include <optional>

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/dragons/Stat.h"

struct SubTableItem_Ability;

/// What a skill or hold effect adds to one stat, for the dragons that meet its terms.
struct AbilityBonus {
    AbilityBonus() = default;
    AbilityBonus(const SubTableItem_Ability& row, int32_t level);
    /// For a dragon of this type and element. Each refresh offers all bonuses to all dragons, so it is lean.
    void AddTo(Stat& sum, CharacterType type, std::string_view attributeId) const {
        if (TermsCharacterType.value_or(type) != type) return;
        if (TermsAttributeId.empty() || TermsAttributeId == attributeId) sum.Add_Value(statType, buffValue);
    }

    std::optional<CharacterType> TermsCharacterType;  // none: any
    std::string_view TermsAttributeId;                // empty: any
    StatType statType = StatType::Damage;
    double buffValue = 0;
};

/// All that a player has adds to one of his dragons.
struct DragonBonuses {
    Stat skills, holdEffects, outfits, mastery, treasures, runes;

    /// What it fights with. Shares multiply each other, so their order shows in the last digits.
    Stat On(Stat base) const;
};
