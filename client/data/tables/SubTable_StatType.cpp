/*
 * Sets up SubTable_StatType with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_StatType.h"

TABLE(SubTable_StatType);
