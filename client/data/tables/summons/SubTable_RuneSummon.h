#pragma once

#include "client/DOduradira/SharedWithServer/Define/RuneTypes.h"
#include "client/data/tables/Table.h"

/// The chances of one rarity, by which the server draws.
struct SubTableItem_RuneSummon {
    std::string_view id;
    RuneRarity rarity = RuneRarity::Normal1;
    std::vector<float> levels;  // by summon level
    FIELDS(SubTableItem_RuneSummon, id, rarity, levels);
};

class SubTable_RuneSummon : public KeyedTable<&SubTableItem_RuneSummon::id> {
public:
    static constexpr int32_t MAX_LEVEL = 15;  // their count
};
