/*
 * Gathers Slot1Ani to Slot3Ani, numbered mid-name, into the field animations.
 */
#include "client/data/tables/SubTable_SymbolAni.h"

TABLE(SubTable_SymbolAni, .columns = {{"Slot{1-3}Ani", "animations"}});
