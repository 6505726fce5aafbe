#pragma once

#include "client/DOduradira/SharedWithServer/Define/RuneTypes.h"
#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/data/tables/Table.h"

/// A rune. It gives one bonus while it sits in its slot, and another as long as it is owned.
struct SubTableItem_Rune {
    int32_t id = 0;  // also its item number
    std::string_view name, iconName;
    RuneSlotIndex slotIndex = RuneSlotIndex::Slot1;
    RuneRarity rarity = RuneRarity::Normal1;
    RuneOrder order = RuneOrder::Low;
    int32_t advanceCount = 0;  // the copies that advance it

    // Each has a value at the first level, and a growth for each further one.
    int64_t costAssetItemId = 0;
    int32_t lvCostStartValue = 0;
    float lvCostAddValue = 0;
    StatType equipStatType = StatType::Damage;
    float equipStatStartValue = 0, equipStatAddValue = 0;
    StatType holdEffectStatType = StatType::Damage;
    float holdEffectStatStartValue = 0, holdEffectStatAddValue = 0;

    /// For all levels from this one to that: each costs more by the same share.
    int64_t Get_LevelUpCost(int32_t fromLevel, int32_t toLevel) const;
    FIELDS(SubTableItem_Rune, id, name, iconName, slotIndex, rarity, order, advanceCount, costAssetItemId,
           lvCostStartValue, lvCostAddValue, equipStatType, equipStatStartValue, equipStatAddValue, holdEffectStatType,
           holdEffectStatStartValue, holdEffectStatAddValue);
};

class SubTable_Rune : public KeyedTable<&SubTableItem_Rune::id> {};
