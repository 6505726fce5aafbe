#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// A level of the player's mastery of dragons. Its two bonuses replace those of the level before.
struct SubTableItem_DragonMastery : SubTableItem {
    int32_t level = 0, needPoint = 0;
    StatType statId_1 = StatType::Damage, statId_2 = StatType::Damage;
    float statValue_1 = 0, statValue_2 = 0;
    std::string_view desc;
    Stat stat;  // both bonuses; of two with one type the second counts

    void OnRead();
    std::string GetDesc() const { return table->Get_String(desc); }
    FIELDS(SubTableItem_DragonMastery, level, needPoint, statId_1, statId_2, statValue_1, statValue_2, desc);
};

class SubTable_DragonMastery : public KeyedTable<&SubTableItem_DragonMastery::level> {};
