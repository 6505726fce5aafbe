#pragma once

#include "client/data/tables/Table.h"

/// What is added to a random seed for one purpose.
struct SubTableItem_SeedOffset {
    std::string_view seedOffsetId;
    int32_t seedOffset = 0;
    FIELDS(SubTableItem_SeedOffset, seedOffsetId, seedOffset);
};

class SubTable_SeedOffset : public KeyedTable<&SubTableItem_SeedOffset::seedOffsetId> {};
