#pragma once

#include <span>

#include "engine/base/Fields.h"

struct SubTableItem_Item;

/// So many of one item, as tables, the server and screens list rewards.
struct ItemInfo {
    int32_t itemId = 0;
    int64_t cnt = 0;

    /// Null when the game's tables lack it.
    const SubTableItem_Item* GetSubTableItem() const;

    /// Tables give gold as seconds of the player's income.
    bool IsIncome() const;
    /// What he would get for a table's count now.
    int64_t Worth() const;

    bool operator==(const ItemInfo&) const = default;
    FIELDS(ItemInfo, itemId, cnt);
};

/// Those that name an item, whatever their count.
std::vector<ItemInfo> WithoutEmptySlots(std::span<const ItemInfo> slots);
/// Each item once, with all that there is of it, in the order in which they first came.
std::vector<ItemInfo> SummedByItem(std::span<const ItemInfo> items);
