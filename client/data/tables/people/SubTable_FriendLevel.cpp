/*
 * Registers the friendship levels, keyed by lv instead of an id.
 */
#include "client/data/tables/people/SubTable_FriendLevel.h"

TABLE(SubTable_FriendLevel);
