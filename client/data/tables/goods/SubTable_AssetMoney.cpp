/*
 * Registers the currencies and checks the assets that count towards them.
 */
#include "client/data/tables/goods/SubTable_AssetMoney.h"

TABLE(SubTable_AssetMoney, .columns = {{"ListView", "isViewItem"}});

void SubTableItem_AssetMoney::Check() const {
    // This Check hides the one of the base, which must be called by name or its string ids go
    // unchecked.
    AssetSubTableItem::Check();
    table->CheckAssetId(colonyAssetId, false);
    table->CheckAssetId(colonyAssetId2, false);
}
