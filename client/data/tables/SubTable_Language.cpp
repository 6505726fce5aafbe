/*
 * Sets up SubTable_Language with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_Language.h"

TABLE(SubTable_Language);
