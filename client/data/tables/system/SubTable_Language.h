#pragma once

#include "client/data/tables/Table.h"

/// A language that the settings offer.
struct SubTableItem_Language {
    std::string_view languageId;  // the name of an eLanguage
    std::string_view strName;     // what it calls itself; no string id
    FIELDS(SubTableItem_Language, languageId, strName);
};

class SubTable_Language : public KeyedTable<&SubTableItem_Language::languageId> {};
