/*
 * Looks up items, values gold by the player's present income, and tidies reward lists.
 */
#include "client/data/player/goods/ItemInfo.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "engine/values/Numbers.h"

const SubTableItem_Item* ItemInfo::GetSubTableItem() const { return Tables().Get<SubTable_Item>().Get_Item(itemId); }

bool ItemInfo::IsIncome() const { return itemId == AssetItemId::Gold; }

int64_t ItemInfo::Worth() const {
    // For gold, cnt is a number of seconds: at an income of 50 per second, 3600 is worth 180000.
    // For other items it is the amount itself.
    return IsIncome() ? Saturate<int64_t>(MyPlayerData().Get<SubPlayerData_GameInfo>().GetGPS() * float(cnt)) : cnt;
}

std::vector<ItemInfo> WithoutEmptySlots(std::span<const ItemInfo> slots) {
    std::vector<ItemInfo> items;
    for (const ItemInfo& slot : slots) {
        if (slot.itemId > 0) items.push_back(slot);
    }
    return items;
}

// Items 1, 2, 1 with counts 5, 3, 4 become item 1 with 9 and item 2 with 3. The search is linear,
// which suits short lists.
std::vector<ItemInfo> SummedByItem(std::span<const ItemInfo> items) {
    std::vector<ItemInfo> sums;
    for (const ItemInfo& item : items) {
        const auto sum = std::ranges::find(sums, item.itemId, &ItemInfo::itemId);
        if (sum == sums.end())
            sums.push_back(item);
        else
            sum->cnt += item.cnt;
    }
    return sums;
}
