/*
 * Sets up SubTable_Mail with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_Mail.h"

TABLE(SubTable_Mail);
