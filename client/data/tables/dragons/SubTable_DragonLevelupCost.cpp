/*
 * Sets up a table without a file; of rows with one key the first counts.
 */
#include "client/data/tables/dragons/SubTable_DragonLevelupCost.h"

TABLE(SubTable_DragonLevelupCost, .hasNoFile = true, .repeated = Repeated::FirstWins);
