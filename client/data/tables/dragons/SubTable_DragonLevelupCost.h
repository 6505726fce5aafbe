#pragma once

#include "client/data/tables/Table.h"

/// The cost of one level.
struct SubTableItem_DragonLevelupCost {
    int64_t key = 0, value = 0;
    FIELDS(SubTableItem_DragonLevelupCost, key, value);
};

/// No file is named for it, so it is empty in the game: costs come from `Stat::Get_Cost`.
class SubTable_DragonLevelupCost : public KeyedTable<&SubTableItem_DragonLevelupCost::key> {};
