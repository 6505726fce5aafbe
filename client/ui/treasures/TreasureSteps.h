#pragma once

#include "client/data/tables/summons/SubTable_TreasureEffect.h"
#include "engine/values/BigInt.h"

class DataCharacter;
class PlayerData;
enum class eItemType;

// The steps by which a treasure is raised: what each gives, and what it costs.

inline constexpr int32_t MaxTreasureLevel = 30;

// A row gives one of these; the first that fits counts.
bool HasStat(const SubTableItem_TreasureEffect& row);
bool HasSkill(const SubTableItem_TreasureEffect& row);
bool HasSynergy(const SubTableItem_TreasureEffect& row);

/// Those of a dragon's treasure, by their steps.
std::vector<const SubTableItem_TreasureEffect*> GetOrderedRows(const DataCharacter& dragon);
/// Null below 1, and for a step that there isn't.
const SubTableItem_TreasureEffect* FindStepRow(const std::vector<const SubTableItem_TreasureEffect*>& rows,
                                               int32_t step);

struct UpgradeCostInfo {
    int32_t itemId = 0;
    int64_t count = 0;
    eItemType itemType = {};
    std::string assetId;  // of a treasure: its item id
};

/// One or two. None when the tables know one of them only by half.
std::optional<std::vector<UpgradeCostInfo>> TryGetUpgradeCostInfos(const SubTableItem_TreasureEffect* row);
BigInt GetOwnedUpgradeCostCount(const PlayerData& player, const UpgradeCostInfo& cost);
bool HasEnoughUpgradeCost(const PlayerData& player, const UpgradeCostInfo& cost);
/// Of the first that the player can't cover; empty when he can pay.
std::string TryGetLackingUpgradeAssetId(const PlayerData& player, const SubTableItem_TreasureEffect* row);
