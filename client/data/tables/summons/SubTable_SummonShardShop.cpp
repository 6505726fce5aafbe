/*
 * Registers the summon shard shop table without any column overrides.
 */
#include "client/data/tables/summons/SubTable_SummonShardShop.h"

TABLE(SubTable_SummonShardShop);
