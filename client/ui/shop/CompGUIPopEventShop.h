#pragma once

#include "client/data/tables/goods/SubTable_Product.h"
#include "client/ui/framework/CompGUIPop.h"

/// What an event's own coin buys.
class CompGUIPopEventShop : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::EventShop;

    /// `assetId` is the coin, and an empty list takes every ware of the category.
    void Init(eProductCategory category, std::string_view assetId, std::vector<int32_t> itemIds = {});

    FIELDS(CompGUIPopEventShop);
};
