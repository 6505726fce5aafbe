/*
 * Finds an item's table row by its id, and copies slot lists without the slots whose id is 0 or
 * below, keeping their order.
 */
#include "client/data/player/ItemInfo.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/SubTable_Item.h"

const SubTableItem_Item* ItemInfo::GetSubTableItem() const { return Tables().Get<SubTable_Item>().Get_Item(itemId); }

std::vector<ItemInfo> WithoutEmptySlots(std::span<const ItemInfo> slots) {
    std::vector<ItemInfo> items;
    for (const ItemInfo& slot : slots) {
        if (slot.itemId > 0) items.push_back(slot);
    }
    return items;
}
