/*
 * Registers the rewards for wins, whose columns need no mapping to fields.
 */
#include "client/data/tables/events/SubTable_TamerBattle.h"

TABLE(SubTable_TamerBattle);
