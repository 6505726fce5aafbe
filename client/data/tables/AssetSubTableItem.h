#pragma once

#include "client/data/tables/SubTable.h"

/// A row that defines something the player can own: a currency, an item or an energy.
struct AssetSubTableItem : SubTableItem {
    int32_t itemId = 0;  // by which the server names it
};
