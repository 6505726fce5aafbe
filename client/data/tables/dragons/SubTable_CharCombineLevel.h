#pragma once

#include "client/data/tables/Table.h"

/// A level that merging reaches, from 1.
struct SubTableItem_CharCombineLevel {
    int32_t levelId = 0;
    int64_t needPoint = 0;  // in all
    double combineLuckChance = 0;
    std::string_view rewardAssetId;  // empty for no reward
    int64_t rewardAssetCount = 0;
    FIELDS(SubTableItem_CharCombineLevel, levelId, needPoint, combineLuckChance, rewardAssetId, rewardAssetCount);
};

class SubTable_CharCombineLevel : public KeyedTable<&SubTableItem_CharCombineLevel::levelId> {};
