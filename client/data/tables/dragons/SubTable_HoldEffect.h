#pragma once

#include "client/data/tables/dragons/SubTableItem_Ability.h"

/// An ability that acts as long as its dragon is owned.
struct SubTableItem_HoldEffect : SubTableItem_Ability {
    std::string_view holdEffectId;
    int32_t index = 0, star = 0;

    void Check() const { table->CheckStrId(strId_Name); }
    FIELDS(SubTableItem_HoldEffect, holdEffectId, index, star);
};

class SubTable_HoldEffect : public KeyedTable<&SubTableItem_HoldEffect::holdEffectId> {};
