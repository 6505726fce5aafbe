/*
 * Registers the formation table without any column mapping of its own.
 */
#include "client/data/tables/battles/SubTable_Formation.h"

TABLE(SubTable_Formation);
