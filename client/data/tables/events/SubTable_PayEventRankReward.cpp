/*
 * Maps the numbered item and count columns onto the two reward slots.
 */
#include "client/data/tables/events/SubTable_PayEventRankReward.h"

TABLE(SubTable_PayEventRankReward,
      .columns = {{"ItemId_{0-1}", "rewards.itemId"}, {"RewardCount_{0-1}", "rewards.cnt"}});
