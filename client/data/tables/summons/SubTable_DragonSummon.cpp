/*
 * Registers the summonable lines, keyed by id and not by itemId.
 */
#include "client/data/tables/summons/SubTable_DragonSummon.h"

TABLE(SubTable_DragonSummon);
