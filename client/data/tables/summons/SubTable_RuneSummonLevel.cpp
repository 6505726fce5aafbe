/*
 * Registers the summon levels, keyed by an id kept as text.
 */
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"

TABLE(SubTable_RuneSummonLevel);
