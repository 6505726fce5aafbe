/*
 * Loads the steps of the single event pass and converts them to the PassStep form that is
 * independent of the source table.
 */
#include "client/data/tables/events/SubTable_EventPass.h"

TABLE(SubTable_EventPass, .columns = {{"require_point", "requirePoint"},
                                      {"normal_reward", "normalReward"},
                                      {"normal_reward_count", "normalRewardCount"},
                                      {"premium_reward_1", "premium_1_Reward"},
                                      {"premium_reward_1_count", "premium_1_RewardCount"},
                                      {"premium_reward_2", "premium_2_Reward"},
                                      {"premium_reward_2_count", "premium_2_RewardCount"},
                                      {"cost_type", "costType"}});

PassStep SubTableItem_EventPass::Step() const {
    // Filled by position, so the order must follow the members of PassStep, and the free reward
    // must come first to land on track 0. Swapped numbers would still compile.
    return {requirePoint,
            {{{normalReward, normalRewardCount},
              {premium_1_Reward, premium_1_RewardCount},
              {premium_2_Reward, premium_2_RewardCount}}},
            costType,
            cost};
}
