#pragma once

#include "client/data/tables/Table.h"

/// Gives a part of the game a number, so that it can be a reward.
struct SubTableItem_Contents {
    int32_t id = 0;             // also its item number
    std::string_view contents;  // a ContentId
    FIELDS(SubTableItem_Contents, id, contents);
};

class SubTable_Contents : public KeyedTable<&SubTableItem_Contents::id> {
public:
    /// 0 when there is none.
    int32_t GetId(std::string_view contentsId) const;
    /// Empty when there is none.
    std::string_view GetContentsId(int32_t id) const;
};
