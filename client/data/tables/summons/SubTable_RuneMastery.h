#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// A level of the player's mastery of runes, with two bonuses.
struct SubTableItem_RuneMastery {
    std::string_view id;
    int32_t needPoint = 0;  // the sum of the runes' levels
    StatType statType_1 = StatType::Damage, statType_2 = StatType::Damage;
    float statValue_1 = 0, statValue_2 = 0;
    std::string_view desc;  // a string id
    Stat stat;              // both bonuses

    void OnRead();
    FIELDS(SubTableItem_RuneMastery, id, needPoint, statType_1, statType_2, statValue_1, statValue_2, desc);
};

class SubTable_RuneMastery : public KeyedTable<&SubTableItem_RuneMastery::id> {
public:
    /// Those that so many points reach, the highest last. The lowest is free.
    std::vector<const Row*> LevelsUpTo(int32_t points) const;
};
