#pragma once

#include "client/data/tables/Table.h"

/// A chapter of the campaign.
struct SubTableItem_Chapter {
    int32_t id = 0;  // the `chapter` of its stages
    int32_t chapter = 0;
    int32_t mapIdx = 0;
    int32_t lastStageIndex = 0;                    // a key of the stage table
    std::string_view chapterName, chapterSubName;  // string ids
    std::string_view attributeId;
    std::string_view counterAttributeId, counterAttributeText;  // the element to bring, and the string id that says so
    FIELDS(SubTableItem_Chapter, id, mapIdx, lastStageIndex, chapterName, chapterSubName, attributeId,
           counterAttributeId, counterAttributeText);
};

class SubTable_Chapter : public KeyedTable<&SubTableItem_Chapter::id> {};
