#pragma once

#include "client/data/tables/Table.h"

/// The reward for having invited so many friends.
struct SubTableItem_Invite {
    int32_t id = 0, needInviteCount = 0, itemid = 0, itemCount = 0;
    FIELDS(SubTableItem_Invite, id, needInviteCount, itemid, itemCount);
};

class SubTable_Invite : public KeyedTable<&SubTableItem_Invite::id> {};
