#pragma once

#include "client/data/tables/Table.h"

/// A level of a clan, and the benefit that it brings.
struct SubTableItem_ClanLevel {
    int32_t id = 0, needPoint = 0;
    std::string_view levelEffectId;
    int32_t levelEffectValue = 0;
    FIELDS(SubTableItem_ClanLevel, id, needPoint, levelEffectId, levelEffectValue);
};

class SubTable_ClanLevel : public KeyedTable<&SubTableItem_ClanLevel::id> {};
