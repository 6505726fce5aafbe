/*
 * Sets up SubTable_EventPassReward with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_EventPassReward.h"

TABLE(SubTable_EventPassReward);
