/*
 * Sets up SubTable_ClanLevel with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_ClanLevel.h"

TABLE(SubTable_ClanLevel);
