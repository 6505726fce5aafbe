/*
 * Fills the boss's level from the column RealLevel.
 */
#include "client/data/tables/battles/SubTable_DealBoss.h"

TABLE(SubTable_DealBoss, .columns = {{"RealLevel", "level"}});
