/*
 * Finds the price of a step-up by rarity, element and star count, all three of which must match.
 */
#include "client/data/tables/dragons/SubTable_EvolutionCost.h"

// The EvolutionId column holds a star count here, not the id of a SubTable_Evolution row.
TABLE(SubTable_EvolutionCost, .columns = {{"EvolutionId", "starCount"}, {"CostCharCount", "costCharacterCount"}});

const SubTableItem_EvolutionCost* SubTable_EvolutionCost::Get_ItemByRarity(RarityId rarityId,
                                                                           std::string_view attributeId,
                                                                           int32_t starCount) const {
    return FindIf([&](const Row& row) {
        return row.rarityId == rarityId && row.attributeId == attributeId && row.starCount == starCount;
    });
}

int32_t SubTable_EvolutionCost::GetTotalCostCharCount(RarityId rarityId, std::string_view attributeId,
                                                      int32_t starCount) const {
    const Row* row = Get_ItemByRarity(rarityId, attributeId, starCount);
    // Without a row the price is the largest int32_t, so a comparison with the copies owned fails
    // by itself. Don't add to it before comparing: the sum would overflow.
    return row ? row->costCharacterCount : kUnaffordable;
}
