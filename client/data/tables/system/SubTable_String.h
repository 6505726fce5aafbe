#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/system/eLanguage.h"

/// One text of the game in all its languages.
struct SubTableItem_String {
    std::string_view id, korean, english, german, french, chineseSimplified, chineseTraditional, thai, japanese,
        spanish, portuguese, vietnamese, russian, arabic, turkish, italian, polish, ukrainian, indonesian;

    /// English for a language without a column. An empty translation stays empty.
    std::string_view GetString(eLanguage language) const;
    FIELDS(SubTableItem_String, id, korean, english, german, french, chineseSimplified, chineseTraditional, thai,
           japanese, spanish, portuguese, vietnamese, russian, arabic, turkish, italian, polish, ukrainian, indonesian);
};

class SubTable_String : public KeyedTable<&SubTableItem_String::id> {
public:
    using eLanguage = ::eLanguage;

    /// Only the system's and the common strings, in place of all.
    void LoadStringIdTable(iTableLoader& loader);
};
