#pragma once

#include "client/data/tables/Table.h"

/// One of the dragons among which the player may pick.
struct SubTableItem_SelectDragon {
    int32_t id = 0, group = 0, itemId = 0;
    FIELDS(SubTableItem_SelectDragon, id, group, itemId);
};

class SubTable_SelectDragon : public GroupedTable<&SubTableItem_SelectDragon::group> {};
