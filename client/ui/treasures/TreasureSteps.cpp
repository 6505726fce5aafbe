/*
 * Turns a dragon's treasure rows into what a screen asks of them: the kind of gain a row carries,
 * the rows in step order, and the price of a step. TryGetUpgradeCostInfos resolves a row's items
 * into UpgradeCostInfo entries, and the checks against the player's goods work on those entries,
 * no longer on the tables. Nothing is kept between calls, and the results of GetOrderedRows point
 * into the tables' own rows.
 */
#include "client/ui/treasures/TreasureSteps.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "engine/values/StableSort.h"

namespace {

using Rows = std::vector<const SubTableItem_TreasureEffect*>;

std::string AssetIdOf(const SubTableItem_Item& item) {
    const auto idIn = [&](const auto& table) {
        const auto* asset = table.Get_ItemByItemId(item.id);
        return asset ? std::string(asset->assetId) : std::string();
    };
    switch (item.type) {
        // A treasure has no row in the asset tables. Its item id as text keeps the result from
        // being empty, which would count as a failure below.
        case eItemType::DragonTreasure: return std::to_string(item.id);
        case eItemType::Energy: return idIn(Tables().Get<SubTable_AssetEnergy>());
        case eItemType::Asset: return idIn(Tables().Get<SubTable_AssetMoney>());
        default: return "";
    }
}

/// Nothing to pay there is fine, too.
bool TryAddUpgradeCostInfo(const ItemInfo& item, std::vector<UpgradeCostInfo>& costs) {
    // An unfilled slot succeeds without an entry, so a step's costs can be fewer than its
    // upgradeItems, or none at all.
    if (item.cnt <= 0 || item.itemId <= 0) return true;
    const auto* row = Tables().Get<SubTable_Item>().Get_Item(item.itemId);
    std::string assetId = row ? AssetIdOf(*row) : "";
    if (assetId.empty()) return false;
    costs.push_back({item.itemId, item.cnt, row->type, std::move(assetId)});
    return true;
}

}  // namespace

bool HasStat(const SubTableItem_TreasureEffect& row) { return row.statValue > 0 || row.holdEffectStatValue > 0; }

bool HasSkill(const SubTableItem_TreasureEffect& row) {
    return !HasStat(row) && row.extraSkill >= 1 && !row.extraSkillDesc.empty();
}

bool HasSynergy(const SubTableItem_TreasureEffect& row) {
    return !HasStat(row) && !HasSkill(row) && row.synergyLevel >= 1 && !row.synergyDesc.empty();
}

Rows GetOrderedRows(const DataCharacter& dragon) {
    const auto group = Tables().Get<SubTable_TreasureEffect>().Get_Item(dragon.CharSubTableItem().evolutionSetId);
    Rows rows(group.begin(), group.end());
    // Rows of the same step keep their table order, and FindStepRow then returns the first of
    // them.
    StableSort(rows, [](const auto* row) { return row->step; });
    return rows;
}

const SubTableItem_TreasureEffect* FindStepRow(const Rows& rows, int32_t step) {
    const auto found = std::ranges::find(rows, step, &SubTableItem_TreasureEffect::step);
    // The lower bound matters even if the table has a row for step 0: it is found, but not
    // returned.
    return step >= 1 && found != rows.end() ? *found : nullptr;
}

std::optional<std::vector<UpgradeCostInfo>> TryGetUpgradeCostInfos(const SubTableItem_TreasureEffect* row) {
    if (!row) return std::nullopt;
    std::vector<UpgradeCostInfo> costs;
    for (const ItemInfo& item : row->upgradeItems) {
        // One item that can't be resolved discards the whole price, so that no caller shows or
        // charges just a part of it.
        if (!TryAddUpgradeCostInfo(item, costs)) return std::nullopt;
    }
    return costs;
}

BigInt GetOwnedUpgradeCostCount(const PlayerData& player, const UpgradeCostInfo& cost) {
    return cost.itemType == eItemType::DragonTreasure
               ? BigInt(player.Get<SubPlayerData_DragonTreasure>().GetCount(cost.itemId))
               : player.Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(cost.assetId);
}

bool HasEnoughUpgradeCost(const PlayerData& player, const UpgradeCostInfo& cost) {
    // Compared as BigInt, because the owned amount may exceed what the 64-bit count can hold.
    // Owning exactly the price is enough.
    return GetOwnedUpgradeCostCount(player, cost) >= BigInt(cost.count);
}

std::string TryGetLackingUpgradeAssetId(const PlayerData& player, const SubTableItem_TreasureEffect* row) {
    // A null row or an unresolved price leaves nothing to loop over and also ends in the empty id.
    // Ask TryGetUpgradeCostInfos to tell these from a step that can be paid.
    for (const UpgradeCostInfo& cost : TryGetUpgradeCostInfos(row).value_or(std::vector<UpgradeCostInfo>())) {
        if (!HasEnoughUpgradeCost(player, cost)) return cost.assetId;
    }
    return "";
}
