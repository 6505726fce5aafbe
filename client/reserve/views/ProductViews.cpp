// What a product of the shop is, what it costs, and whether it can still be had.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/framework/widgets/CompGUIRemainTime.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/views/CompGUIView.h"
#include "client/ui/views/CompGUI_Item.h"

namespace {

/// Keeps the id of a product, and draws from its record, whose count rises with each purchase.
class ProductView : public CompGUIView, public ISet<const DataShopItem*>, public IDataEventShop_RefreshAll {
public:
    void OnRefreshAll() override { Refresh(); }
    void Set(const DataShopItem* product) override {
        if (!product) return;
        _productId = product->productId;
        Refresh();
    }
    void Refresh() override {
        const auto* product = _productId ? MyPlayerData().Get<SubPlayerData_Shop>().GetItem(_productId) : nullptr;
        if (product) Draw(*product, *product->tableItem);
    }

private:
    virtual void Draw(const DataShopItem& product, const SubTableItem_Product& row) = 0;

    int64_t _productId = 0;
};

// What it is

class CompGUIViewShopItemName : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override { nameText->text = row.Name(); }

    Ref<Label> nameText;
    FIELDS(CompGUIViewShopItemName, nameText);
};
COMPONENT(CompGUIViewShopItemName);

class CompGUIViewShopItemDesc : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override { descText->text = Text(row.str_desc); }

    Ref<Label> descText;
    FIELDS(CompGUIViewShopItemDesc, descText);
};
COMPONENT(CompGUIViewShopItemDesc);

/// A product's description where its label speaks louder.
class CompGUIViewShopItemDescBold : public CompGUIViewShopItemDesc {
    FIELDS(CompGUIViewShopItemDescBold);
};
COMPONENT(CompGUIViewShopItemDescBold);

class CompGUIViewShopItemImage : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override { itemImage->picture = row.res_icon; }

    Ref<Image> itemImage;
    FIELDS(CompGUIViewShopItemImage, itemImage);
};
COMPONENT(CompGUIViewShopItemImage);

/// All that it brings.
class CompGUIViewShopItemSellAsset : public ProductView {
    void Draw(const DataShopItem& product, const SubTableItem_Product&) override {
        std::vector<ItemInfo> goods;
        for (const ProductRewardItem& reward : product.items) goods.push_back(reward.ToItem());
        itemGroup->Set(std::move(goods));
    }

    Ref<CompGUI_ItemGroup> itemGroup;
    FIELDS(CompGUIViewShopItemSellAsset, itemGroup);
};
COMPONENT(CompGUIViewShopItemSellAsset);

/// Hands the first thing that it brings to the views beside it.
class CompGUIViewShopItemPickedSellAsset : public ProductView {
    void Draw(const DataShopItem& product, const SubTableItem_Product&) override {
        if (product.items.empty()) return;
        for (const auto& view : Object().GetComponents<ISet<ItemInfo>>()) view->Set(product.items[0].ToItem());
    }
    FIELDS(CompGUIViewShopItemPickedSellAsset);
};
COMPONENT(CompGUIViewShopItemPickedSellAsset);

// What it costs

class CompGUIViewShopItemTypeState : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override {
        (row.price == 0 ? freeState : QVIap::IsStoreProduct(row) ? cashState : assetState).Apply();
    }

    GUIState freeState, cashState, assetState;
    FIELDS(CompGUIViewShopItemTypeState, freeState, cashState, assetState);
};
COMPONENT(CompGUIViewShopItemTypeState);

/// Hidden for what is not sold for real money.
class CompGUIViewShopItemCash : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override {
        WriteOrHide(cashText, QVIap::IsStoreProduct(row) ? QVIap::GetPriceText(&row) : "");
    }

    Ref<Label> cashText;
    FIELDS(CompGUIViewShopItemCash, cashText);
};
COMPONENT(CompGUIViewShopItemCash);

/// Hidden for what is not paid in an asset.
class CompGUIViewShopItemCostAsset : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override {
        const std::shared_ptr<AssetCountable> cost = row.GetCostAsset();
        Show(assetGroup, cost != nullptr);
        if (cost) assetGroup->Set(cost);
    }

    Ref<CompGUIAssetGroup> assetGroup;
    FIELDS(CompGUIViewShopItemCostAsset, assetGroup);
};
COMPONENT(CompGUIViewShopItemCostAsset);

// Whether it can be had

/// How many are left; hidden without a limit.
class CompGUIViewShopItemRemainStock : public ProductView {
    void Draw(const DataShopItem& product, const SubTableItem_Product& row) override {
        WriteOrHide(stockText,
                    HasStock(row) ? Format(format, {row.max_buy_count - product.buyCount, row.max_buy_count}) : "");
    }
    virtual bool HasStock(const SubTableItem_Product& row) const { return row.max_buy_count > 0; }

    Ref<Label> stockText;
    std::string format = "{0}/{1}";
    FIELDS(CompGUIViewShopItemRemainStock, stockText, format);
};
COMPONENT(CompGUIViewShopItemRemainStock);

/// Only of what is there again the next day or month.
class CompGUIViewShopItemRemainStockInMonthOrDay : public CompGUIViewShopItemRemainStock {
    bool HasStock(const SubTableItem_Product& row) const override {
        return row.max_buy_count > 0 && (row.max_buy_term == "daily" || row.max_buy_term == "monthly");
    }
    FIELDS(CompGUIViewShopItemRemainStockInMonthOrDay);
};
COMPONENT(CompGUIViewShopItemRemainStockInMonthOrDay);

/// Whether there is a limit at all.
class CompGUIViewShopItemStockFixedState : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override {
        (row.max_buy_count > 0 ? fixedState : endlessState).Apply();
    }

    GUIState fixedState, endlessState;
    FIELDS(CompGUIViewShopItemStockFixedState, fixedState, endlessState);
};
COMPONENT(CompGUIViewShopItemStockFixedState);

class CompGUIViewShopItemStockState : public ProductView {
    void Draw(const DataShopItem& product, const SubTableItem_Product&) override {
        (product.IsOpen() ? openState : closedState).Apply();
    }

    GUIState openState, closedState;  // the second also while it waits for another product or a dragon
    FIELDS(CompGUIViewShopItemStockState, openState, closedState);
};
COMPONENT(CompGUIViewShopItemStockState);

class CompGUIViewShopItemSellPeriodState : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override {
        const DateTime now = JTimer::Instance()->Get_UTCNow();
        const bool isOver = row.dateMax != DateTime::kMin && row.dateMax < now;
        (now < row.dateMin ? beforeState : isOver ? afterState : sellState).Apply();
    }

    GUIState beforeState, sellState, afterState;
    FIELDS(CompGUIViewShopItemSellPeriodState, beforeState, sellState, afterState);
};
COMPONENT(CompGUIViewShopItemSellPeriodState);

/// Until its sale ends; hidden for what is always sold.
class CompGUIViewShopItemRemainTime : public ProductView {
    void Draw(const DataShopItem&, const SubTableItem_Product& row) override {
        Show(remainTime, row.dateMax != DateTime::kMin);
        remainTime->endTime = row.dateMax;
    }

    Ref<CompGUIRemainTime> remainTime;
    FIELDS(CompGUIViewShopItemRemainTime, remainTime);
};
COMPONENT(CompGUIViewShopItemRemainTime);

}  // namespace
