#pragma once

#include "client/data/tables/Table.h"

/// The texts of one type of mail.
struct SubTableItem_Mail {
    int32_t id = 0;
    std::string_view titleText, descText;  // string ids
    FIELDS(SubTableItem_Mail, id, titleText, descText);
};

class SubTable_Mail : public KeyedTable<&SubTableItem_Mail::id> {};
