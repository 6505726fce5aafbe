/*
 * Describes speech balloons by id, with their tags, prefab and delay.
 */
#pragma once

#include "client/data/tables/Table.h"

/// A speech balloon.
struct SubTableItem_Dialogue {
    std::string_view id, restrictionId;
    std::vector<std::string_view> showTagList;
    std::string_view prefabPath;
    float showDelayTime = 0;  // seconds

    // Blank tag cells would count as tags, so they are dropped; the list may end up empty.
    void OnRead() { std::erase(showTagList, ""); }
    FIELDS(SubTableItem_Dialogue, id, restrictionId, showTagList, prefabPath, showDelayTime);
};

class SubTable_Dialogue : public KeyedTable<&SubTableItem_Dialogue::id> {};
