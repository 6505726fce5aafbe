#pragma once

#include "client/data/tables/Table.h"

/// A step of the dragon pass: a free reward and a premium one.
struct SubTableItem_DragonPass {
    int32_t id = 0, group = 0, requirePoint = 0;
    int32_t normalReward = 0, normalRewardCount = 0;
    int32_t premiumReward = 0, premiumRewardCount = 0;
    std::string_view costType;  // an asset id
    int32_t cost = 0;
    FIELDS(SubTableItem_DragonPass, id, group, requirePoint, normalReward, normalRewardCount, premiumReward,
           premiumRewardCount, costType, cost);
};

class SubTable_DragonPass : public KeyedTable<&SubTableItem_DragonPass::id> {};
