/*
 * Sets up SubTable_RuneSummonLevel with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_RuneSummonLevel.h"

TABLE(SubTable_RuneSummonLevel);
