#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// How many copies of a dragon one step-up consumes.
struct SubTableItem_EvolutionCost {
    std::string_view id;
    RarityId rarityId = RarityId::None;
    std::string_view attributeId;
    int32_t starCount = 0;  // before the step-up
    int32_t costCharacterCount = 0;
    FIELDS(SubTableItem_EvolutionCost, id, rarityId, attributeId, starCount, costCharacterCount);
};

class SubTable_EvolutionCost : public KeyedTable<&SubTableItem_EvolutionCost::id> {
public:
    /// More copies than any player has.
    static constexpr int32_t kUnaffordable = INT32_MAX;

    const Row* Get_ItemByRarity(RarityId rarityId, std::string_view attributeId, int32_t starCount) const;
    /// kUnaffordable when there is no such row.
    int32_t GetTotalCostCharCount(RarityId rarityId, std::string_view attributeId, int32_t starCount) const;
};
