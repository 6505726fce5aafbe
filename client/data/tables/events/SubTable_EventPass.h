#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/events/PassStep.h"

/// A step of the single event pass: a free reward and two premium ones.
struct SubTableItem_EventPass {
    int32_t id = 0, group = 0, requirePoint = 0;
    int32_t normalReward = 0, normalRewardCount = 0;
    int32_t premium_1_Reward = 0, premium_1_RewardCount = 0;
    int32_t premium_2_Reward = 0, premium_2_RewardCount = 0;
    std::string_view costType;  // an asset id
    int32_t cost = 0;

    PassStep Step() const;
    FIELDS(SubTableItem_EventPass, id, group, requirePoint, normalReward, normalRewardCount, premium_1_Reward,
           premium_1_RewardCount, premium_2_Reward, premium_2_RewardCount, costType, cost);
};

class SubTable_EventPass : public KeyedTable<&SubTableItem_EventPass::id> {
public:
    std::span<const Row> GetList() const { return Rows(); }
};
