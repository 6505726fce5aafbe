/*
 * Fills the shop's product cards and their countdown. FillShelf hands the products to the cards
 * through SetData; each special card first lets ShopItemBasic::SetData write name, limit and
 * price, then adds its own picture, dragon cards or rewards. The basic step also keeps the product
 * id, which BuyItem later raises through onClickBuyAction, so SetData has to run before a press
 * can name its product. The event package also redraws the time that is left every second once it
 * is enabled.
 */
#include "client/ui/shop/ShopItems.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(ShopItemBasic);
COMPONENT(ShopItemNormal);
COMPONENT(ShopItemDragon);
COMPONENT(ShopItemEventPackage);

static constexpr int64_t kManyDragons = 4;  // from here on they are shown small

/// Until when what is left has to do.
static const char* TermOf(const SubTableItem_Product& product) {
    // A term other than these three, an empty one included, ends at Str_Shop_BuyLimit1.
    if (product.max_buy_term == "daily") return StringId::Str_Shop_DailyBuyLimit;
    if (product.max_buy_term == "weekly") return StringId::Str_Shop_WeeklyBuyLimit;
    return product.max_buy_term == "monthly" ? StringId::Str_Shop_MonthBuyLimit : StringId::Str_Shop_BuyLimit1;
}

void ShopItemBasic::SetData(const DataShopItem* product) {
    const SubTableItem_Product& row = *product->tableItem;
    _productId = product->productId;
    if (nameText) nameText->text = row.Name();
    if (descText) descText->text = Text(row.str_desc);
    // What is left stands before the limit: 2 bought of 5 gives "3/5". With a max_buy_count of 0
    // there is no limit to tell, so both labels are hidden below.
    if (buyCntText) buyCntText->text = Format("{0}/{1}", {row.max_buy_count - product->buyCount, row.max_buy_count});
    if (termText) termText->text = Text(TermOf(row));
    Show(buyCntText, row.max_buy_count > 0);
    Show(termText, row.max_buy_count > 0);

    const bool isFree = row.priceType == "Free";
    onBuyBtn->look = isFree ? "button_leaf" : "button_honey";
    // A free product shares the "iap" state because its cost is a plain text there; the "asset"
    // state draws an item instead.
    if (isFree || QVIap::IsStoreProduct(row)) {
        costStateGroup->Apply("iap");
        costText->text = isFree ? Text(StringId::Str_Shop_Free) : QVIap::GetPriceText(&row);
    } else {
        costStateGroup->Apply("asset");
        costAssetItem->SetAndRefresh(row.GetCostAsset());
    }
}

void ShopItemBasic::BuyItem() {
    // A press is dropped while the game server reports that it is waiting, so a second tap in that
    // time raises nothing.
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

void ShopItemDragon::SetData(const DataShopItem* product) {
    ShopItemBasic::SetData(product);
    // Back to the plain picture first, since the card may have shown a dragon before. ShowDragon,
    // called from the loop below, swaps it for cards; a reset after the loop would undo that.
    Hide(threeRoot, sixteenRoot, countText);
    prductRawImg->picture = product->tableItem->res_icon;
    Show(prductRawImg);
    std::vector<ItemInfo> others;
    for (const ProductRewardItem& reward : product->items) {
        const SubTableItem_Item* row = Tables().Get<SubTable_Item>().Get_Item(reward.assetId);
        if (row && row->type == eItemType::Dragon) {
            ShowDragon(reward.ToItem());
        } else {
            others.push_back(reward.ToItem());
        }
    }
    itemGroup->Set(std::move(others));
}

void ShopItemDragon::ShowDragon(const ItemInfo& dragon) {
    const auto* row = Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(dragon.itemId);
    const auto* line =
        row ? MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(row->evolutionSetId) : nullptr;
    if (!line) return;
    Hide(prductRawImg);
    const bool areFew = dragon.cnt < kManyDragons;
    Show(threeRoot, areFew);
    Show(sixteenRoot, !areFew);
    // One entry for each copy, all pointing to the same line: 3 copies fill threeGroups, 4 already
    // go to sixTeenGroups. A negative count becomes 0, because the cast to size_t would turn it
    // into a huge one.
    Fill(areFew ? threeGroups : sixTeenGroups, std::vector(size_t(std::max<int64_t>(dragon.cnt, 0)), line),
         [](CompGUIEvolutionSet& card, const DataEvolutionSet* shown) { card.Set(*shown, "", false); });
    countText->text = TimesText(dragon.cnt);
    Show(countText);
}

void ShopItemEventPackage::SetData(const DataShopItem* product) {
    ShopItemBasic::SetData(product);
    std::vector<ItemInfo> rewards;
    for (const ProductRewardItem& reward : product->items) rewards.push_back({reward.assetId, reward.ToItem().Worth()});
    itemGroup->Set(std::move(rewards));
    if (!product->tableItem->bg_image.empty()) bgimg->picture = product->tableItem->bg_image;
}

void ShopItemEventPackage::SetResetTime(DateTime resetTime) {
    _resetTime = resetTime;
    UpdateRemindTime();
}

void ShopItemEventPackage::OnEnable() {
    StartRoutine(EverySecond([this] { UpdateRemindTime(); }));
}

void ShopItemEventPackage::UpdateRemindTime() {
    const std::string text = CountDownText(_resetTime - JTimer::Instance()->Get_UTCNow());
    // Once the time is over the text comes back empty, and the label keeps what it showed last.
    if (!text.empty()) resetTimeText->text = text;
}

void FillShelf(const Ref<CompGUIScrollPooling>& shelf, std::vector<const DataShopItem*> wares) {
    shelf->emptyText = Text(StringId::Str_DragonShop_LimitCount);
    // SetData is virtual, so a call through this pointer still reaches the override of the card's
    // own class.
    Fill(shelf, std::move(wares), &ShopItemBasic::SetData);
}

std::string CountDownText(TimeSpan left) {
    if (left <= TimeSpan()) return "";
    return left.TotalHours() >= 1 ? HoursToSeconds(left) : MinutesToHundredths(left);
}
