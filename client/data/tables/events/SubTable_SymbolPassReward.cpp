/*
 * Registers the symbol pass rewards, whose columns need no mapping to fields.
 */
#include "client/data/tables/events/SubTable_SymbolPassReward.h"

TABLE(SubTable_SymbolPassReward);
