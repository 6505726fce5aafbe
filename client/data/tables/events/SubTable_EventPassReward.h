#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/events/PassStep.h"

/// A step of one of the passes that run side by side.
struct SubTableItem_EventPassReward {
    int32_t id = 0, group = 0, require_point = 0;
    int32_t normal_reward = 0;
    std::string_view normal_reward_count;  // 0 when it is no number
    int32_t premium_reward_1 = 0, premium_reward_1_count = 0;
    int32_t premium_reward_2 = 0, premium_reward_2_count = 0;
    std::string_view cost_type;  // an asset id
    int32_t cost = 0;

    PassStep Step() const;
    FIELDS(SubTableItem_EventPassReward, id, group, require_point, normal_reward, normal_reward_count, premium_reward_1,
           premium_reward_1_count, premium_reward_2, premium_reward_2_count, cost_type, cost);
};

class SubTable_EventPassReward : public KeyedTable<&SubTableItem_EventPassReward::id> {};
