#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// What a range of places in the payment event earns.
struct SubTableItem_PayEventRankReward {
    int32_t id = 0;
    int32_t minRank = 0, maxRank = 0;  // both included; below 1 is no bound
    std::array<ItemInfo, 2> rewards = {};

    bool IsMatchRank(int64_t rank) const { return rank > 0 && rank >= minRank && (maxRank < 1 || rank <= maxRank); }
    std::vector<ItemInfo> GetRewards() const { return WithoutEmptySlots(rewards); }
    FIELDS(SubTableItem_PayEventRankReward, id, minRank, maxRank, rewards);
};

class SubTable_PayEventRankReward : public KeyedTable<&SubTableItem_PayEventRankReward::id> {};
