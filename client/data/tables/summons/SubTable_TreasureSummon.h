#pragma once

#include "client/data/tables/Table.h"

/// A tab of the window that summons treasures.
struct SubTableItem_TreasureSummon {
    int32_t id = 0, groupId = 0;  // one and the same
    int32_t tabIndex = 0;
    std::string_view contentTitle, contentSubTitle;  // string ids
    std::string_view contentFrontImage, contentBG;
    FIELDS(SubTableItem_TreasureSummon, id, groupId, tabIndex, contentTitle, contentSubTitle, contentFrontImage,
           contentBG);
};

class SubTable_TreasureSummon : public KeyedTable<&SubTableItem_TreasureSummon::id> {};
