/*
 * Folds the lines that share an id into one list of prices, and picks a price by the number of
 * charges.
 */
#include "client/data/tables/goods/SubTable_ChargeCost.h"

#include <algorithm>

TABLE(SubTable_ChargeCost, .repeated = Repeated::Merge,
      .columns = {
          {"Id", "chargeCostId"}, {"{CostAssetId}", "costAssetId_List"}, {"{CostAssetCount}", "costAssetCount_List"}});

void SubTableItem_ChargeCost::Merge(const SubTableItem_ChargeCost& later) {
    // Each line brings one asset and one count. Both lists must grow together, since PositionOf
    // measures the first and its result indexes both.
    costAssetId_List.push_back(later.costAssetId_List.front());
    costAssetCount_List.push_back(later.costAssetCount_List.front());
}

void SubTableItem_ChargeCost::Check() const {
    for (const std::string_view assetId : costAssetId_List) table->CheckAssetId(assetId, false);
}

size_t SubTableItem_ChargeCost::PositionOf(int32_t chargeCount) const {
    // With three lines, charge 1 gives position 1, charge 7 gives 2 and -1 gives 0. The list must
    // hold at least one entry, as clamp needs an upper bound that is not below the lower.
    return std::clamp<int64_t>(chargeCount, 0, std::ssize(costAssetId_List) - 1);
}
