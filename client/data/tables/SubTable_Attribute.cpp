/*
 * Sets up the element table with the TABLE defaults, without column mappings.
 */
#include "client/data/tables/SubTable_Attribute.h"

TABLE(SubTable_Attribute);
