/*
 * Registers the mail texts, whose columns need no mapping to fields.
 */
#include "client/data/tables/goods/SubTable_Mail.h"

TABLE(SubTable_Mail);
