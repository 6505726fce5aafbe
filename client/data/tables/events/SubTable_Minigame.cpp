/*
 * Registers the minigame table, with no columns renamed here.
 */
#include "client/data/tables/events/SubTable_Minigame.h"

TABLE(SubTable_Minigame);
