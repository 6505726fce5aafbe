/*
 * Rows keep string ids, not texts. Question and answer are looked up through the row's table at
 * each call, so nothing here stores a translation.
 */
#pragma once

#include "client/data/tables/Table.h"

/// A question of the help window, with its answer.
struct SubTableItem_FAQ : SubTableItem {
    std::string_view id, iconSpriteName, strId_Question, strId_Answer;

    std::string StrQuestion() const { return table->Get_String(strId_Question); }
    std::string StrAnswer() const { return table->Get_String(strId_Answer); }
    FIELDS(SubTableItem_FAQ, id, iconSpriteName, strId_Question, strId_Answer);
};

class SubTable_FAQ : public KeyedTable<&SubTableItem_FAQ::id> {};
