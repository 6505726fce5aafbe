#pragma once

#include "client/data/tables/Table.h"

/// A price that rises with each charge, one line for each.
struct SubTableItem_ChargeCost : SubTableItem {
    std::string_view chargeCostId;
    std::vector<std::string_view> costAssetId_List;
    std::vector<int32_t> costAssetCount_List;

    /// Charges count from 0. Those beyond the list cost as the last.
    std::string_view Get_CostAssetId(int32_t chargeCount) const { return costAssetId_List[PositionOf(chargeCount)]; }
    int32_t Get_CostAssetCount(int32_t chargeCount) const { return costAssetCount_List[PositionOf(chargeCount)]; }

    void Merge(const SubTableItem_ChargeCost& later);
    void Check() const;
    FIELDS(SubTableItem_ChargeCost, chargeCostId, costAssetId_List, costAssetCount_List);

private:
    size_t PositionOf(int32_t chargeCount) const;
};

class SubTable_ChargeCost : public KeyedTable<&SubTableItem_ChargeCost::chargeCostId> {};
