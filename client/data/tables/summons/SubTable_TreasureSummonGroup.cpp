/*
 * Pairs the numbered id and count columns into a row's two items.
 */
#include "client/data/tables/summons/SubTable_TreasureSummonGroup.h"

TABLE(SubTable_TreasureSummonGroup, .columns = {{"ItemId_{0-1}", "items.itemId"}, {"ItemCount_{0-1}", "items.cnt"}});
