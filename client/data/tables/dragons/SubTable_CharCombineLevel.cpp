/*
 * Sets up the table of merging levels, without special file or column settings.
 */
#include "client/data/tables/dragons/SubTable_CharCombineLevel.h"

TABLE(SubTable_CharCombineLevel);
