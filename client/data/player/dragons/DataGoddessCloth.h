#pragma once

#include "client/data/player/goods/Asset.h"
#include "client/data/tables/dragons/Stat.h"
#include "engine/values/OrderedMap.h"

struct SubTableItem_GoddessCloth;

/// An outfit of the tamer. Worn or not, it gives every dragon one more bonus at each of five levels.
class DataGoddessCloth {
public:
    DataGoddessCloth() = default;
    explicit DataGoddessCloth(const SubTableItem_GoddessCloth& row);
    void Contract(const PlayerData& player);

    /// These two stop at the highest level, and open the bonuses.
    void Apply_Level(int32_t newLevel);
    void Apply_LevelUp(int32_t added) { Apply_Level(level + added); }
    bool IsMaxLevel() const;

    /// How many bonuses its level opens.
    int32_t ActiveHoldEffectIndex() const;
    /// The level that opens this one; -1 when there is no such bonus.
    static int32_t GetActiveLevel(int32_t index);
    const std::vector<Stat>& Get_HoldPairStat() const { return holdPairStats; }

    // `atLevel` only says which cost: 0 that of unlocking, any other that of leaving the present level.
    int32_t Get_NormalCostValue(int32_t atLevel) const;
    AssetList Get_CostAsset_List(int32_t atLevel) const;
    OrderedMap<std::string_view, int64_t> Get_CostAsset_Dic(int32_t atLevel) const;
    /// It is unlocked, and the player can pay. Also at the highest level.
    bool IsEnableLevelUp() const;

    int32_t id = 0;
    int32_t level = 0;  // 0 while it is locked
    const SubTableItem_GoddessCloth* SubTableItem = nullptr;

private:
    void CachingHoldEffect();

    std::vector<Stat> holdPairStats;
    const PlayerData* _playerData = nullptr;
    FIELDS(DataGoddessCloth, id, level, holdPairStats);
};
