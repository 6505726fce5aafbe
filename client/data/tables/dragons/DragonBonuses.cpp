/*
 * Builds a bonus to one stat from an ability row and a level, and merges a dragon's bonuses into
 * its base stats.
 */
#include "client/data/tables/dragons/DragonBonuses.h"

#include "client/DOduradira/Util/Extensions/StringExtension.h"
#include "client/data/tables/dragons/SubTableItem_Ability.h"

AbilityBonus::AbilityBonus(const SubTableItem_Ability& row, int32_t level)
    : TermsCharacterType(row.UseTerms1() ? std::optional(ToEnum<CharacterType>(row.terms1)) : std::nullopt),
      TermsAttributeId(row.terms2),
      statType(ToEnum<StatType>(row.statType)),
      buffValue(row.Get_Value(level)) {}

Stat DragonBonuses::On(Stat base) const {
    // base is a copy, so the caller's stats stay as they were.
    for (const Stat& bonus : {skills, holdEffects, outfits, mastery, treasures, runes}) base.Merge(bonus);
    return base;
}
