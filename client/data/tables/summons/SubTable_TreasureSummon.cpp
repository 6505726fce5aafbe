/*
 * Fills the key id from GroupId, so a group finds its tab.
 */
#include "client/data/tables/summons/SubTable_TreasureSummon.h"

TABLE(SubTable_TreasureSummon, .columns = {{"GroupId", "id"}});
