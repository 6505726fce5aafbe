/*
 * Keeps the refund terms and first-copy reward of each rarity, looked up by RarityId. Its rows
 * take their numbers after loading, not from the data.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

/// A rarity of dragons: what a refund costs, and what a first copy earns.
struct SubTableItem_Rarity : SubTableItem {
    RarityId rarityId = RarityId::None;
    // Absent from FIELDS because OnLoaded sets it; a value written while reading would be
    // replaced.
    int32_t index = 0;
    std::string_view strId_Name;
    std::string_view enhanceStoneRefundCostAssetId;
    int32_t enhanceStoneRefundCostAssetCount = 0;
    double enhanceStoneRefundRatio = 0;  // the share of stones that comes back
    std::string_view totalRefundCostAssetId;
    int32_t totalRefundCostAssetCount = 0;
    std::string_view newCharacterRewardAssetId;
    int32_t rewardAssetCount = 0;

    // Falls back to an empty text, so callers can show the result without a check.
    std::string StrName() const { return table->Get_StringOr(strId_Name, ""); }

    void Check() const;
    FIELDS(SubTableItem_Rarity, rarityId, strId_Name, enhanceStoneRefundCostAssetId, enhanceStoneRefundCostAssetCount,
           enhanceStoneRefundRatio, totalRefundCostAssetId, totalRefundCostAssetCount, newCharacterRewardAssetId,
           rewardAssetCount);
};

class SubTable_Rarity : public KeyedTable<&SubTableItem_Rarity::rarityId> {
    // Runs after loading, since the numbers follow the finished list of rows.
    void OnLoaded() override { NumberRows(&Row::index); }
};
