#pragma once

#include "client/data/tables/Table.h"

/// An item that summon shards buy.
struct SubTableItem_SummonShardShop {
    int32_t id = 0, itemId = 0, buyCost = 0;
    int32_t weeklyChargeCount = 0;  // purchases in a week
    FIELDS(SubTableItem_SummonShardShop, id, itemId, buyCost, weeklyChargeCount);
};

class SubTable_SummonShardShop : public KeyedTable<&SubTableItem_SummonShardShop::id> {};
