/*
 * Sets up SubTable_FAQ with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_FAQ.h"

TABLE(SubTable_FAQ);
