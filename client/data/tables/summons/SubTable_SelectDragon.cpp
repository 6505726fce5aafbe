/*
 * Registers the selectable dragons, arranged by group instead of by id.
 */
#include "client/data/tables/summons/SubTable_SelectDragon.h"

TABLE(SubTable_SelectDragon);
