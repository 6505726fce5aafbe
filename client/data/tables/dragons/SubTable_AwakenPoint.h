/*
 * Holds the awakening points for each pairing of rarity and element. The rows are keyed by a plain
 * id, so callers who know only the pairing go through Get_ItemByRarity.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// What one copy of a dragon is worth towards awakening.
struct SubTableItem_AwakenPoint {
    int32_t id = 0;
    RarityId rarity = RarityId::None;
    std::string_view attribute;
    int32_t point = 0;
    FIELDS(SubTableItem_AwakenPoint, id, rarity, attribute, point);
};

class SubTable_AwakenPoint : public KeyedTable<&SubTableItem_AwakenPoint::id> {
public:
    const Row* Get_ItemByRarity(RarityId rarityId, std::string_view attributeId) const;
};
