#pragma once

#include "client/data/tables/Table.h"

/// The chances of the tiers, by which the server draws.
struct SubTableItem_RuneSummonRateGroup {
    std::string_view id;
    std::vector<float> orders;  // by RuneOrder
    FIELDS(SubTableItem_RuneSummonRateGroup, id, orders);
};

class SubTable_RuneSummonRateGroup : public KeyedTable<&SubTableItem_RuneSummonRateGroup::id> {
public:
    static constexpr int32_t MAX_ORDER = 4;  // their count
};
