/*
 * Registers the table of questions, with no column mappings of its own.
 */
#include "client/data/tables/system/SubTable_FAQ.h"

TABLE(SubTable_FAQ);
