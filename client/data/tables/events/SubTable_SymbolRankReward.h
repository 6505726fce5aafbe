#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// What a range of places in a symbol event earns.
struct SubTableItem_SymbolRankReward {
    int32_t id = 0, eventId = 0;
    int32_t minRank = 0, maxRank = 0;  // both included
    std::array<ItemInfo, 3> rewards = {};

    std::vector<ItemInfo> GetRewards() const { return WithoutEmptySlots(rewards); }
    FIELDS(SubTableItem_SymbolRankReward, id, eventId, minRank, maxRank, rewards);
};

class SubTable_SymbolRankReward : public KeyedTable<&SubTableItem_SymbolRankReward::id> {
public:
    /// The first of this event that has this rank, or null.
    const Row* Get_ItemByRank(int32_t eventId, int64_t rank) const;
    std::vector<const Row*> Get_ItemList(int32_t eventId) const { return FindAll(&Row::eventId, eventId); }
};
