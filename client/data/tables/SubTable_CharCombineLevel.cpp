/*
 * Sets up SubTable_CharCombineLevel with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_CharCombineLevel.h"

TABLE(SubTable_CharCombineLevel);
