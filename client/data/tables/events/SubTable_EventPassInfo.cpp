/*
 * Registers the list of parallel passes, without renaming a column.
 */
#include "client/data/tables/events/SubTable_EventPassInfo.h"

TABLE(SubTable_EventPassInfo);
