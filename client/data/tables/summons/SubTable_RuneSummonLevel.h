#pragma once

#include "client/data/tables/Table.h"

/// A level that summoning runes reaches.
struct SubTableItem_RuneSummonLevel {
    std::string_view id;    // its number
    int32_t needCount = 0;  // of summons in all
    int32_t rewardAssetItemId = 0;
    int64_t rewardAssetItemCount = 0;  // 0 for no reward
    FIELDS(SubTableItem_RuneSummonLevel, id, needCount, rewardAssetItemId, rewardAssetItemCount);
};

class SubTable_RuneSummonLevel : public KeyedTable<&SubTableItem_RuneSummonLevel::id> {};
