#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

/// A relay shop, and what its points earn.
struct SubTableItem_RelayShopGroup {
    int32_t id = 0;
    std::string_view title;
    int32_t type = 0, repeatStep = 0, maxPoint = 0;
    std::vector<ItemInfo> rewards;  // only the slots in use

    void OnRead() { rewards = WithoutEmptySlots(rewards); }
    FIELDS(SubTableItem_RelayShopGroup, id, title, type, repeatStep, maxPoint, rewards);
};

class SubTable_RelayShopGroup : public KeyedTable<&SubTableItem_RelayShopGroup::id> {};
