/*
 * Registers a table that reads the same columns as SubTable_StarRoad, its base.
 */
#include "client/data/tables/goods/SubTable_AncientRoad.h"

TABLE(SubTable_AncientRoad, .columns = SubTable_StarRoad::Columns());
