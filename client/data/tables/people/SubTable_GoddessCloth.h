#pragma once

#include "client/data/tables/Table.h"

struct SubTableItem_PureStat;

/// An outfit of the tamer.
struct SubTableItem_GoddessCloth : SubTableItem {
    int32_t id = 0;      // also its item number
    int32_t mainId = 0;  // the outfit that it varies; a base outfit names itself
    int32_t maxLevel = 0;
    std::string_view holdEffectId;
    float holeValuePerLv = 0;
    std::string_view holdEffectIcon, holdEffectDesc;
    std::array<std::string_view, 5> bonusHoldStats = {};
    std::string_view unlockCostAssetId;
    int32_t unlockCostAssetValue = 0, unlockStarRoadPoint = 0;
    std::string_view normalCostAssetId;                                // pays for a level
    float normalCostAssetFirstValue = 0, normalCostAssetAddValue = 0;  // the factor and the exponent of that cost
    std::string_view strId_Name, strId_Desc, iconSpriteName, prefabPath, fullBodyIconName;
    int32_t rewardProfileIconId = 0;

    std::vector<const SubTableItem_PureStat*> HoldStatList;  // those of bonusHoldStats that exist

    std::string StrName() const { return table->Get_String(strId_Name); }
    std::string StrDesc() const { return table->Get_String(strId_Desc); }
    std::string_view GetModelPath() const { return prefabPath; }
    /// Of the level after this one.
    int32_t Get_NormalCost(int32_t level) const;
    /// Null outside HoldStatList.
    const SubTableItem_PureStat* GetBonusPairStatTableItem(int32_t index) const;

    void Contract(const Table& container);
    void Check() const { table->CheckStrId(strId_Name); }
    FIELDS(SubTableItem_GoddessCloth, id, mainId, maxLevel, holdEffectId, holeValuePerLv, holdEffectIcon,
           holdEffectDesc, bonusHoldStats, unlockCostAssetId, unlockCostAssetValue, unlockStarRoadPoint,
           normalCostAssetId, normalCostAssetFirstValue, normalCostAssetAddValue, strId_Name, strId_Desc,
           iconSpriteName, prefabPath, fullBodyIconName, rewardProfileIconId);
};

class SubTable_GoddessCloth : public KeyedTable<&SubTableItem_GoddessCloth::id> {};
