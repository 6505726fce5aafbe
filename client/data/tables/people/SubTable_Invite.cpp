/*
 * Registers the invitation rewards, keyed by id, without column overrides.
 */
#include "client/data/tables/people/SubTable_Invite.h"

TABLE(SubTable_Invite);
