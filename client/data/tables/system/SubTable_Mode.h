#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/data/tables/Table.h"

/// How the player's team stands in a battle mode.
struct SubTableItem_Mode {
    ModeId modeId = ModeId::Campaign;
    std::string_view formationId;
    int32_t formationCount = 0;
    FIELDS(SubTableItem_Mode, modeId, formationId, formationCount);
};

class SubTable_Mode : public KeyedTable<&SubTableItem_Mode::modeId> {};
