#pragma once

#include "client/data/tables/Table.h"

/// A dragon line that can be summoned.
struct SubTableItem_DragonSummon {
    int32_t id = 0;
    int32_t itemId = 0;      // the line's evolutionSetNum
    int32_t appearRate = 0;  // its weight among the lines of its rarity
    int32_t limited = 0, summonRate = 0, defaultCount = 0, getSummonShardCount = 0;
    std::string_view DragonRarity;
    FIELDS(SubTableItem_DragonSummon, id, itemId, appearRate, limited, summonRate, defaultCount, getSummonShardCount,
           DragonRarity);
};

class SubTable_DragonSummon : public KeyedTable<&SubTableItem_DragonSummon::id> {
public:
    const Row* Get_ItemByItemId(int32_t itemId) const { return Find(&Row::itemId, itemId); }
};
