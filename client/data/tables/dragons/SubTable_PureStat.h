/*
 * Holds ready-made stat bonuses by statId, and resolves a bonus's description through the table
 * that its row belongs to.
 */
#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// A fixed bonus that other tables name.
struct SubTableItem_PureStat : SubTableItem {
    std::string_view statId, desc;
    Stat stat;

    std::string Desc() const { return table->Get_String(desc); }
    FIELDS(SubTableItem_PureStat, statId, desc, stat);
};

class SubTable_PureStat : public KeyedTable<&SubTableItem_PureStat::statId> {};
