/*
 * Reads two numbered pairs of reward columns into a step's reward slots.
 */
#include "client/data/tables/events/SubTable_PayEventStep.h"

TABLE(SubTable_PayEventStep,
      .columns = {{"Reward_{0-1}_ItemId", "rewards.itemId"}, {"Reward_{0-1}_Count", "rewards.cnt"}});
