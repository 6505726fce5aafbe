#pragma once

#include "client/data/tables/goods/AssetSubTableItem.h"

/// An asset that refills with time.
struct SubTableItem_AssetEnergy : AssetSubTableItem {
    int32_t initialCount = 0;
    int32_t chargingCount = 0;  // what one charge adds
    int32_t maxCount = 0;
    int32_t maxCountByTime = 0;  // where charging stops, unless the player has a cap of his own
    float chargeTime = 0;        // seconds; 0: full again each day

    AssetKind AssetType() const override { return AssetKind::Energy; }
    bool IsInitialData() const override { return true; }
    FIELDS(SubTableItem_AssetEnergy, initialCount, chargingCount, maxCount, maxCountByTime, chargeTime);
};

class SubTable_AssetEnergy : public KeyedTable<&AssetSubTableItem::assetId, SubTableItem_AssetEnergy> {
public:
    const Row* Get_ItemByItemId(int32_t itemId) const { return Find(&Row::itemId, itemId); }
};
