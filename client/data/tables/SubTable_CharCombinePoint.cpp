/*
 * Sets up SubTable_CharCombinePoint with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_CharCombinePoint.h"

TABLE(SubTable_CharCombinePoint);
