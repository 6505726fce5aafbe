/*
 * Sets up SubTable_TamerBattle with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_TamerBattle.h"

TABLE(SubTable_TamerBattle);
