/*
 * Sets up SubTable_Invite with no options, so the TABLE defaults apply.
 */
#include "client/data/tables/SubTable_Invite.h"

TABLE(SubTable_Invite);
