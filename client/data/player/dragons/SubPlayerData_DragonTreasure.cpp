/*
 * Stores the treasure items by id and raises OnChanged at most once for a list, after all of it
 * has been applied.
 */
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"

#include "client/DOduradira/Util/Extensions/DictionaryExtension.h"

STORE(SubPlayerData_DragonTreasure);

void SubPlayerData_DragonTreasure::Apply_TreasureList(const std::vector<ItemInfo>& treasures) {
    bool hasChanged = false;
    for (const ItemInfo& treasure : treasures) {
        if (treasure.itemId <= 0) continue;
        if (treasure.cnt < 1) {
            // Taking out an item that was not there is no change.
            hasChanged |= treasureDict.Remove(treasure.itemId);
        } else {
            // The former value is compared with the new one; for a new id it is a default
            // ItemInfo. `|=` does not short-circuit, so later items are still stored after the
            // first change.
            hasChanged |= std::exchange(treasureDict[treasure.itemId], treasure) != treasure;
        }
    }
    if (hasChanged) OnChanged.Raise();
}

std::optional<ItemInfo> SubPlayerData_DragonTreasure::TryGetTreasure(int32_t itemId) const {
    const ItemInfo* treasure = treasureDict.Find(itemId);
    return treasure ? std::optional(*treasure) : std::nullopt;
}

std::vector<ItemInfo> SubPlayerData_DragonTreasure::GetAll() const {
    std::vector<ItemInfo> treasures;
    ToList(treasureDict, treasures);
    return treasures;
}
