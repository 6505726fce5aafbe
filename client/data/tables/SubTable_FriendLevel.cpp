/*
 * Sets up SubTable_FriendLevel with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_FriendLevel.h"

TABLE(SubTable_FriendLevel);
