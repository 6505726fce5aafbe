/*
 * Translates the snake-case headings of the dragon pass into the field names of its row. Fields
 * without an entry, such as group and cost, keep their own name as heading.
 */
#include "client/data/tables/events/SubTable_DragonPass.h"

TABLE(SubTable_DragonPass, .columns = {{"require_point", "requirePoint"},
                                       {"normal_reward", "normalReward"},
                                       {"normal_reward_count", "normalRewardCount"},
                                       {"premium_reward", "premiumReward"},
                                       {"premium_reward_count", "premiumRewardCount"},
                                       {"cost_type", "costType"}});
