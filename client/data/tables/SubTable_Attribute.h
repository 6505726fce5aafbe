/*
 * Describes elements, keyed by attributeId, whose display name is looked up through the owning
 * table set.
 */
#pragma once

#include "client/data/tables/Table.h"

/// An element.
struct SubTableItem_Attribute : SubTableItem {
    std::string_view attributeId, strId_Name1;

    // Looked up on each call, so a row holds only the string id.
    std::string AttributeName1() const { return table->Get_String(strId_Name1); }
    FIELDS(SubTableItem_Attribute, attributeId, strId_Name1);
};

class SubTable_Attribute : public KeyedTable<&SubTableItem_Attribute::attributeId> {};
