/*
 * Registers the table of seed offsets, with default settings throughout.
 */
#include "client/data/tables/system/SubTable_SeedOffset.h"

TABLE(SubTable_SeedOffset);
