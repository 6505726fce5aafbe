/*
 * Turns an outfit's level into the bonuses it opens and the price of its next level. Contract must
 * come first: it finds the table row by id and keeps the player, and the level and cost methods
 * read both through pointers that start null. Each level change then rebuilds the cached stats.
 */
#include "client/data/player/dragons/DataGoddessCloth.h"

#include <algorithm>

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"

static constexpr std::array kBonusLevels{15, 30, 50, 70, 100};

DataGoddessCloth::DataGoddessCloth(const SubTableItem_GoddessCloth& row) : id(row.id) {}

void DataGoddessCloth::Contract(const PlayerData& player) {
    _playerData = &player;
    SubTableItem = player.table->Get<SubTable_GoddessCloth>().Get_Item(id);
}

void DataGoddessCloth::Apply_Level(int32_t newLevel) {
    level = std::min(newLevel, SubTableItem->maxLevel);
    CachingHoldEffect();
}

bool DataGoddessCloth::IsMaxLevel() const { return level >= SubTableItem->maxLevel; }

int32_t DataGoddessCloth::ActiveHoldEffectIndex() const {
    // The first threshold above the level has as many thresholds before it as are reached. Level
    // 50 stops at 70 and gives 3, while level 49 stops at 50 and gives 2.
    return int32_t(std::ranges::upper_bound(kBonusLevels, level) - kBonusLevels.begin());
}

int32_t DataGoddessCloth::GetActiveLevel(int32_t index) {
    return CheckIndex(kBonusLevels, index) ? kBonusLevels[index] : -1;
}

void DataGoddessCloth::CachingHoldEffect() {
    holdPairStats.clear();
    for (int32_t index = 0; index < ActiveHoldEffectIndex(); ++index) {
        // A bonus without a table row is skipped, so the list can be shorter than
        // ActiveHoldEffectIndex and its positions need not match bonus indexes.
        if (const auto* bonus = SubTableItem->GetBonusPairStatTableItem(index)) holdPairStats.push_back(bonus->stat);
    }
}

int32_t DataGoddessCloth::Get_NormalCostValue(int32_t atLevel) const {
    return atLevel == 0 ? 0 : SubTableItem->Get_NormalCost(level);
}

OrderedMap<std::string_view, int64_t> DataGoddessCloth::Get_CostAsset_Dic(int32_t atLevel) const {
    if (atLevel == 0) return {{SubTableItem->unlockCostAssetId, SubTableItem->unlockCostAssetValue}};
    return {{SubTableItem->normalCostAssetId, Get_NormalCostValue(atLevel)}};
}

AssetList DataGoddessCloth::Get_CostAsset_List(int32_t atLevel) const {
    return AssetCountable::CreateAssetList(Get_CostAsset_Dic(atLevel), *_playerData);
}

bool DataGoddessCloth::IsEnableLevelUp() const {
    return level != 0 && _playerData->Get<SubPlayerData_Asset>().IsEnoughAsset(SubTableItem->normalCostAssetId,
                                                                               Get_NormalCostValue(level));
}
