#pragma once

#include "client/data/tables/Table.h"

/// The points for merging two of one character.
struct SubTableItem_CharCombinePoint {
    std::string_view id;  // of the character
    int64_t point = 0;
    FIELDS(SubTableItem_CharCombinePoint, id, point);
};

class SubTable_CharCombinePoint : public KeyedTable<&SubTableItem_CharCombinePoint::id> {};
