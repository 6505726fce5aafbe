/*
 * Sets up SubTable_SelectDragon with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_SelectDragon.h"

TABLE(SubTable_SelectDragon);
