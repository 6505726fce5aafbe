/*
 * Sets up SubTable_SymbolPassReward with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_SymbolPassReward.h"

TABLE(SubTable_SymbolPassReward);
