/*
 * Registers the table of battle modes, with default settings throughout.
 */
#include "client/data/tables/system/SubTable_Mode.h"

TABLE(SubTable_Mode);
