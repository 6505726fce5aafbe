/*
 * Sets up SubTable_ClanBossClanTier without options, leaving columns to the TABLE defaults.
 */
#include "client/data/tables/SubTable_ClanBossClanTier.h"

TABLE(SubTable_ClanBossClanTier);
