#pragma once

#include "client/data/tables/Table.h"

/// A word for the filter of names and chat.
struct SubTableItem_ProhibitedWord {
    std::string_view id;  // the word
    int32_t type = 0;     // 0 is banned, any other hidden
    FIELDS(SubTableItem_ProhibitedWord, id, type);
};

class SubTable_ProhibitedWord : public KeyedTable<&SubTableItem_ProhibitedWord::id> {};
