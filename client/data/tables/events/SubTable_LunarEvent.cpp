/*
 * Spreads the numbered reward columns over two-slot arrays: SuccessReward_1_Count fills the `cnt`
 * of successRewards[1].
 */
#include "client/data/tables/events/SubTable_LunarEvent.h"

TABLE(SubTable_LunarEvent, .columns = {{"SuccessReward_{0-1}_ItemId", "successRewards.itemId"},
                                       {"SuccessReward_{0-1}_Count", "successRewards.cnt"},
                                       {"FailReward_{0-1}_ItemId", "failRewards.itemId"},
                                       {"FailReward_{0-1}_Count", "failRewards.cnt"}});
