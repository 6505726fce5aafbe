/*
 * Declares a table without a file, where a repeated key keeps its first row.
 */
#include "client/data/tables/SubTable_DragonLevelupCost.h"

TABLE(SubTable_DragonLevelupCost, .hasNoFile = true, .repeated = Repeated::FirstWins);
