/*
 * Registers the table and gathers Slot1Ani to Slot3Ani into one array.
 */
#include "client/data/tables/summons/SubTable_SymbolAni.h"

TABLE(SubTable_SymbolAni, .columns = {{"Slot{1-3}Ani", "animations"}});
