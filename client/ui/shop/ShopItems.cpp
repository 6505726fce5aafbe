#include "client/ui/shop/ShopItems.h"

#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(ShopItemBasic);
COMPONENT(ShopItemNormal);
COMPONENT(ShopItemEventPackage);

void ShopItemBasic::SetData(const DataShopItem* product) {
    const SubTableItem_Product& row = *product->tableItem;
    _productId = product->productId;
    if (nameText) nameText->text = Text(row.str_name);
    if (descText) descText->text = Text(row.str_desc);
    if (buyCntText) buyCntText->text = Format("{0}/{1}", {row.max_buy_count - product->buyCount, row.max_buy_count});
    Show(buyCntText, row.max_buy_count > 0);

    const bool isFree = row.priceType == "Free";
    if (isFree || QVIap::IsStoreProduct(row)) {
        costStateGroup->Apply("iap");
        costText->text = isFree ? "FREE" : QVIap::GetPriceText(&row);
    } else {
        costStateGroup->Apply("asset");
        costAssetItem->SetAndRefresh(row.GetCostAsset());
    }
}

void ShopItemBasic::BuyItem() {
    if (!JGameServer::Instance()->IsWait()) onClickBuyAction.Raise(_productId);
}

void ShopItemNormal::SetData(const DataShopItem* product) {
    ShopItemBasic::SetData(product);
    const SubTableItem_Product& row = *product->tableItem;
    prductRawImg->picture = row.res_icon;
    bonusText->text = Text(StringId::Str_UI_ShopTitle_FirstBuyDesc, row.bonus_count);
    Show(bonusObj, row.bonus_count != 0);
    countText->text = product->items.empty() ? "" : FormatValue(product->items[0].ToItem().Worth(), "N0");
}

void ShopItemEventPackage::SetData(const DataShopItem* product) {
    ShopItemBasic::SetData(product);
    std::vector<ItemInfo> rewards;
    for (const ProductRewardItem& reward : product->items) rewards.push_back(reward.ToItem());
    itemGroup->Set(std::move(rewards));
    if (!product->tableItem->bg_image.empty()) bgimg->picture = product->tableItem->bg_image;
}

void ShopItemEventPackage::SetResetTime(DateTime resetTime) {
    _resetTime = resetTime;
    UpdateRemindTime();
}

Routine ShopItemEventPackage::CR_CountDown() {
    while (true) {
        UpdateRemindTime();
        co_await RealSeconds(1);
    }
}

void ShopItemEventPackage::UpdateRemindTime() {
    const TimeSpan left = _resetTime - JTimer::Instance()->Get_UTCNow();
    if (left <= TimeSpan()) return;
    const auto hours = static_cast<int64_t>(left.TotalHours());
    resetTimeText->text =
        hours > 0 ? Format("{0:D2}H {1:D2}M {2:D2}S", {hours, left.Minutes(), left.Seconds()})
                  : Format("{0:D2}M {1:D2}S:{2:D2}", {left.Minutes(), left.Seconds(), left.Milliseconds() / 10});
}
