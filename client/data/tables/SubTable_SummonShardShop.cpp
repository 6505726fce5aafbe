/*
 * Sets up SubTable_SummonShardShop with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_SummonShardShop.h"

TABLE(SubTable_SummonShardShop);
