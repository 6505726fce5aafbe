#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/ItemInfo.h"

/// The items with which the player upgrades his dragons' treasures.
class SubPlayerData_DragonTreasure : public SubPlayerData {
public:
    void SetInitialData() override { treasureDict.clear(); }

    /// Each with its new count; below 1 it is gone.
    void Apply_TreasureList(const std::vector<ItemInfo>& treasures);

    std::optional<ItemInfo> TryGetTreasure(int32_t itemId) const;
    int64_t GetCount(int32_t itemId) const { return treasureDict.ValueOr(itemId).cnt; }
    std::vector<ItemInfo> GetAll() const;

    Event<> OnChanged;  // not for a list that repeats what is known

private:
    OrderedMap<int32_t, ItemInfo> treasureDict;  // every count is above 0
    FIELDS(SubPlayerData_DragonTreasure, treasureDict);
};
