#pragma once

#include "client/data/tables/Table.h"

/// Enemies that appear together.
struct SubTableItem_MonsterGroup {
    int32_t id = 0;
    std::array<std::string_view, 50> monsterList = {};  // a character id for each slot of the formation, or empty
    std::string_view formation;
    FIELDS(SubTableItem_MonsterGroup, id, monsterList, formation);
};

class SubTable_MonsterGroupTable : public KeyedTable<&SubTableItem_MonsterGroup::id> {};
