#pragma once

#include "client/data/tables/Table.h"

/// One of the products that a relay shop sells one after another.
struct SubTableItem_RelayShop {
    int32_t id = 0, group = 0, step = 0;
    int32_t point = 0;  // earned towards the rewards of its group
    int64_t productId = 0;
    FIELDS(SubTableItem_RelayShop, id, group, step, point, productId);
};

class SubTable_RelayShop : public GroupedTable<&SubTableItem_RelayShop::group> {
public:
    const Row* Get_ItemByProductId(int64_t productId) const { return dicProductItem.ValueOr(productId); }

private:
    void OnLoaded() override;

    OrderedMap<int64_t, const Row*> dicProductItem;
};
