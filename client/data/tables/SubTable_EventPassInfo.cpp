/*
 * Sets up SubTable_EventPassInfo with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_EventPassInfo.h"

TABLE(SubTable_EventPassInfo);
