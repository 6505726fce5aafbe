#pragma once

#include "client/data/tables/Table.h"

/// What the player is told for a status of the server.
struct SubTableItem_Error {
    int32_t id = 0;
    std::string_view strId;
    int32_t action = 0;  // 0 is a rising message, any other a window that resets the client

    std::string GetMessage() const;
    std::string GetMessage(std::string_view param) const;
    FIELDS(SubTableItem_Error, id, strId, action);
};

class SubTable_Error : public KeyedTable<&SubTableItem_Error::id> {};
