/*
 * Sets up SubTable_PopupDepth with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_PopupDepth.h"

TABLE(SubTable_PopupDepth);
