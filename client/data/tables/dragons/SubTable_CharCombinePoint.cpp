/*
 * Sets up the table of merging points, without special file or column settings.
 */
#include "client/data/tables/dragons/SubTable_CharCombinePoint.h"

TABLE(SubTable_CharCombinePoint);
