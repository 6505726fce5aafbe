/*
 * Sets up SubTable_RuneMastery with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_RuneMastery.h"

TABLE(SubTable_RuneMastery);
