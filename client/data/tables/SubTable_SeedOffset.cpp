/*
 * Sets up SubTable_SeedOffset with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_SeedOffset.h"

TABLE(SubTable_SeedOffset);
