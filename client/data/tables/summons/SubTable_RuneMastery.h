#pragma once

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/data/tables/Table.h"

/// A level of the player's mastery of runes, with two bonuses.
struct SubTableItem_RuneMastery {
    std::string_view id;
    int32_t needPoint = 0;  // the sum of the runes' levels
    StatType statType_1 = StatType::Damage, statType_2 = StatType::Damage;
    float statValue_1 = 0, statValue_2 = 0;
    std::string_view desc;  // a string id
    FIELDS(SubTableItem_RuneMastery, id, needPoint, statType_1, statType_2, statValue_1, statValue_2, desc);
};

class SubTable_RuneMastery : public KeyedTable<&SubTableItem_RuneMastery::id> {};
