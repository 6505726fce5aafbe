/*
 * Keeps three animation names under each id, in the order of the slot columns.
 */
#pragma once

#include "client/data/tables/Table.h"

/// What the three reels play.
struct SubTableItem_SymbolAni {
    int32_t id = 0;
    std::array<std::string_view, 3> animations = {};
    FIELDS(SubTableItem_SymbolAni, id, animations);
};

class SubTable_SymbolAni : public KeyedTable<&SubTableItem_SymbolAni::id> {};
