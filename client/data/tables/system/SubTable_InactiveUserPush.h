#pragma once

#include "client/data/tables/Table.h"

/// A reminder for a player who stays away. Each login schedules it anew.
struct SubTableItem_InactiveUserPush : SubTableItem {
    int32_t id = 0;
    int64_t delayTime = 0;  // goes to the notification service as it is
    std::string_view msg;

    std::string Msg() const { return table->Get_String(msg); }
    FIELDS(SubTableItem_InactiveUserPush, id, delayTime, msg);
};

class SubTable_InactiveUserPush : public KeyedTable<&SubTableItem_InactiveUserPush::id> {};
