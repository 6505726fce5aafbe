#pragma once

#include <functional>

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIAssetItem;
class CompGUIScrollPooling;
class Label;
struct DataShopItem;

/// What an event's own coin buys.
class CompGUIPopEventShop : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::EventShop;

    using Filter = std::function<bool(const DataShopItem&)>;

    /// `assetId` is the coin. Without a filter it sells all of the category.
    void Init(eProductCategory newCategory, std::string_view assetId, Filter filter = {});
    void BeginDay() override { Refresh(); }
    void ShowIncome() override { Refresh(); }

private:
    void Refresh();
    Routine OnClickBuyItem(int64_t productId);

    Ref<Label> titleText;
    Ref<CompGUIAssetItem> assetItem;
    Ref<CompGUIScrollPooling> shopItemGroup;
    eProductCategory category = eProductCategory::none;
    std::string viewAssetId;
    Filter itemFilter;

    FIELDS(CompGUIPopEventShop, titleText, assetItem, shopItemGroup);
    ACTIONS(CompGUIPopEventShop, OnClickBuyItem);
};
