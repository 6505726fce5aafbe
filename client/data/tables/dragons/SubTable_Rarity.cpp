/*
 * Registers the rarity table and checks the ids of its name and refund costs.
 */
#include "client/data/tables/dragons/SubTable_Rarity.h"

TABLE(SubTable_Rarity);

void SubTableItem_Rarity::Check() const {
    table->CheckStrId(strId_Name);
    table->CheckAssetId(enhanceStoneRefundCostAssetId, false);
    table->CheckAssetId(totalRefundCostAssetId, false);
}
