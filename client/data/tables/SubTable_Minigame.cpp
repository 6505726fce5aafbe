/*
 * Sets up SubTable_Minigame with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_Minigame.h"

TABLE(SubTable_Minigame);
