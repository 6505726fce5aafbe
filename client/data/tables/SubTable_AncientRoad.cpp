/*
 * Reuses the column mapping of SubTable_StarRoad, so both tables map columns alike.
 */
#include "client/data/tables/SubTable_AncientRoad.h"

TABLE(SubTable_AncientRoad, .columns = SubTable_StarRoad::Columns());
