/*
 * Sets up SubTable_DragonSummon with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_DragonSummon.h"

TABLE(SubTable_DragonSummon);
