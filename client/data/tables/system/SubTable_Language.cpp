/*
 * Registers the table of languages under its default file and columns.
 */
#include "client/data/tables/system/SubTable_Language.h"

TABLE(SubTable_Language);
