#pragma once

#include "client/data/tables/Table.h"

/// One step of evolution, the same for all lines.
struct SubTableItem_Evolution : SubTableItem {
    int32_t index = 0;
    std::string_view evolutionId;
    int32_t stepCount = 0;  // of the step-ups within it
    int32_t servantSlotCount = 0;
    std::string_view Icon, bgSpriteName, strId_Name;
    std::vector<std::string_view> upgradList;  // string ids of what it opens

    std::string EvolutionName() const { return table->Get_String(strId_Name); }

    void OnRead() { std::erase(upgradList, ""); }
    FIELDS(SubTableItem_Evolution, evolutionId, stepCount, Icon, bgSpriteName, strId_Name, upgradList);
};

class SubTable_Evolution : public KeyedTable<&SubTableItem_Evolution::evolutionId> {
    void OnLoaded() override { NumberRows(&Row::index); }
};
