#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// A level of awakening, from 1. One without a row can't be reached.
struct SubTableItem_Awaken {
    int32_t level = 0, needPoint = 0;
    StatType statType_0 = StatType::Damage, statType_1 = StatType::Damage;
    float statValue_0 = 0, statValue_1 = 0;
    Stat stat;  // both bonuses; of two with one type the second counts

    void OnRead();
    FIELDS(SubTableItem_Awaken, level, needPoint, statType_0, statType_1, statValue_0, statValue_1);
};

class SubTable_Awaken : public KeyedTable<&SubTableItem_Awaken::level> {};
