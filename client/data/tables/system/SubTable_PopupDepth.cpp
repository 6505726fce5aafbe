/*
 * Registers the table that gives popups their prefab and canvas.
 */
#include "client/data/tables/system/SubTable_PopupDepth.h"

TABLE(SubTable_PopupDepth);
