#pragma once

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/data/tables/Table.h"

/// How a stat is shown.
struct SubTableItem_StatType {
    StatType id = StatType::Damage;
    std::string_view strName, strDesc, strFormat;  // string ids
    int32_t multiply = 0;                          // 100 shows a fraction in percent
    FIELDS(SubTableItem_StatType, id, strName, strDesc, strFormat, multiply);
};

class SubTable_StatType : public KeyedTable<&SubTableItem_StatType::id> {};

/// In the player's language; empty when the table lacks it.
std::string GetLocalizedName(StatType statType, const Table& table);
