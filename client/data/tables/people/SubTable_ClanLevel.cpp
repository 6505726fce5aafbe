/*
 * Registers the clan levels, keyed by id, without column overrides.
 */
#include "client/data/tables/people/SubTable_ClanLevel.h"

TABLE(SubTable_ClanLevel);
