/*
 * Sets up SubTable_Mode with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_Mode.h"

TABLE(SubTable_Mode);
