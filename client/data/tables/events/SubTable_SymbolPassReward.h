#pragma once

#include "client/data/tables/Table.h"

/// What so many symbols of an event earn.
struct SubTableItem_SymbolPassReward {
    int32_t id = 0, eventId = 0, step = 0, needPoint = 0, itemId = 0, rewardCount = 0;
    FIELDS(SubTableItem_SymbolPassReward, id, eventId, step, needPoint, itemId, rewardCount);
};

class SubTable_SymbolPassReward : public KeyedTable<&SubTableItem_SymbolPassReward::id> {};
