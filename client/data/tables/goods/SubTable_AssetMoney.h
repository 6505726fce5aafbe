#pragma once

#include "client/data/tables/goods/AssetSubTableItem.h"

/// A currency or a material.
struct SubTableItem_AssetMoney : AssetSubTableItem {
    int64_t initialCount = 0;
    int64_t maxCount = 0;                            // unless the player has a cap of his own
    std::string_view colonyAssetId, colonyAssetId2;  // assets whose amounts count towards this one

    AssetKind AssetType() const override { return AssetKind::Money; }
    bool IsInitialData() const override { return true; }

    void Check() const;
    FIELDS(SubTableItem_AssetMoney, initialCount, maxCount, colonyAssetId, colonyAssetId2);
};

class SubTable_AssetMoney : public KeyedTable<&AssetSubTableItem::assetId, SubTableItem_AssetMoney> {
public:
    const Row* Get_ItemByItemId(int32_t itemId) const { return Find(&Row::itemId, itemId); }
};
