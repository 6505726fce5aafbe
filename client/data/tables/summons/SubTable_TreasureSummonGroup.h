#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// One thing that summoning treasures may give.
struct SubTableItem_TreasureSummonGroup {
    int32_t id = 0;
    int32_t groupIndex = 0;  // the groupId of its tab
    std::string_view dragonId;
    int32_t summonProbability = 0;       // within the group
    std::array<ItemInfo, 2> items = {};  // the first is the line's treasure
    FIELDS(SubTableItem_TreasureSummonGroup, id, groupIndex, dragonId, summonProbability, items);
};

class SubTable_TreasureSummonGroup : public KeyedTable<&SubTableItem_TreasureSummonGroup::id> {};
