#pragma once

#include "client/data/tables/Table.h"

/// A line of the chances that the player is shown.
struct SubTableItem_RuneSummonRateView {
    int32_t id = 0;              // a RuneRarity, or from 90000 on a rune
    std::vector<float> chances;  // in percent, by summon level
    FIELDS(SubTableItem_RuneSummonRateView, id, chances);
};

class SubTable_RuneSummonRateView : public KeyedTable<&SubTableItem_RuneSummonRateView::id> {};
