#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// What so many points of the payment event earn.
struct SubTableItem_PayEventStep {
    int32_t id = 0, needPoint = 0;
    std::array<ItemInfo, 2> rewards = {};

    std::vector<ItemInfo> GetRewards() const { return WithoutEmptySlots(rewards); }
    FIELDS(SubTableItem_PayEventStep, id, needPoint, rewards);
};

class SubTable_PayEventStep : public KeyedTable<&SubTableItem_PayEventStep::id> {};
