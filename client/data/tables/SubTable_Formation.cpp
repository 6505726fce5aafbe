/*
 * Sets up SubTable_Formation with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_Formation.h"

TABLE(SubTable_Formation);
