#pragma once

#include "client/data/tables/Table.h"

/// A hint and a picture for the loading screen.
struct SubTableItem_LoadingTip {
    int32_t id = 0;
    int32_t type = 0;  // a TipType
    std::string_view bgImageName;
    std::string_view tipString;  // a string id
    FIELDS(SubTableItem_LoadingTip, id, type, bgImageName, tipString);
};

class SubTable_LoadingTip : public KeyedTable<&SubTableItem_LoadingTip::id> {
public:
    /// Null when there is none of this type.
    const Row* GetRandomItemByType(int32_t tipType) const;
};
