/*
 * Maps the GroupId column to the field id for this table.
 */
#include "client/data/tables/SubTable_TreasureSummon.h"

TABLE(SubTable_TreasureSummon, .columns = {{"GroupId", "id"}});
