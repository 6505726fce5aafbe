#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/tables/Table.h"

/// Which template a popup is made from, and where it opens.
struct SubTableItem_PopupDepth {
    JPopupEnum id = JPopupEnum::None;
    std::string_view prefab;
    int32_t depth = 0;  // the index of a popup canvas
    FIELDS(SubTableItem_PopupDepth, id, prefab, depth);
};

class SubTable_PopupDepth : public KeyedTable<&SubTableItem_PopupDepth::id> {};
