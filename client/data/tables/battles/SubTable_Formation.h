/*
 * Keeps the ways a team can stand, each under its id. Several may share a slot count, so one
 * search returns a list and the other a single row.
 */
#pragma once

#include "client/data/tables/Table.h"

/// A way for a team to stand.
struct SubTableItem_Formation {
    std::string_view id;
    int32_t slotCount = 0;
    std::string_view guiFormationDataName, resourceId;
    FIELDS(SubTableItem_Formation, id, slotCount, guiFormationDataName, resourceId);
};

class SubTable_Formation : public KeyedTable<&SubTableItem_Formation::id> {
public:
    std::vector<const Row*> Get_ItemList(int32_t slotCount) const { return FindAll(&Row::slotCount, slotCount); }
    const Row* Get_FirstItem(int32_t slotCount) const { return Find(&Row::slotCount, slotCount); }
};
