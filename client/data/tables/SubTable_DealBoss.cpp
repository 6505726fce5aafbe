/*
 * Maps the RealLevel column to the field level for this table.
 */
#include "client/data/tables/SubTable_DealBoss.h"

TABLE(SubTable_DealBoss, .columns = {{"RealLevel", "level"}});
