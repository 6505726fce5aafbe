#pragma once

#include "client/data/tables/Table.h"

/// A level of the friendship between two players.
struct SubTableItem_FriendLevel {
    int32_t lv = 0, needPoint = 0, sendItemIdCount = 0;
    float helperPenalty = 0;
    std::string_view friendNameString;  // a string id
    FIELDS(SubTableItem_FriendLevel, lv, needPoint, sendItemIdCount, helperPenalty, friendNameString);
};

class SubTable_FriendLevel : public KeyedTable<&SubTableItem_FriendLevel::lv> {};
