/*
 * Offers one product for coins, lets the player choose how many, and starts the purchase once
 * count and holdings allow it. Show must come first: it stores the product's id, and the later
 * steps look the table row up again by that id, so each of them has to cope with a missing row.
 */
#include "client/reserve/screens/PopBuyWithPVPCoin.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/shop/CountChooser.h"

COMPONENT(PopBuyWithPVPCoin);

// A product for the arena's coins

const SubTableItem_Product* PopBuyWithPVPCoin::Row() const {
    return Tables().Get<SubTable_Product>().Get_Item(_productId);
}

void PopBuyWithPVPCoin::Show(const DataShopItem& product) {
    Object().SetActive(true);
    _productId = product.productId;
    const SubTableItem_Product& row = *product.tableItem;
    titleText->text = row.Name();
    if (!row.items.empty()) {
        const auto* item = Tables().Get<SubTable_Item>().Get_Item(row.items[0].assetId);
        itemIcon->picture = item ? ResourceManager::Get_Sprite(item->icon) : "";
        itemAmountText->text = TimesText(row.items[0].value);
    }
    const BigInt holding = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(row.priceType);
    // Offers as many as the coins can pay for, but at least 1: holding 250 at a price of 100 gives
    // 2, and holding 50 gives 1, which OnClickBuy then turns down. A price of 0 skips the
    // division.
    chooser->Begin(0, std::max(1, row.price > 0 ? (holding / row.price).ToInt32() : 1), 1);
}

void PopBuyWithPVPCoin::Refresh() {
    if (Row()) ShowCost(Row()->price);
}

void PopBuyWithPVPCoin::OnClickBuy() {
    const SubTableItem_Product* row = Row();
    if (!row || !row->GetCostAsset() || chooser->Count() < 1) return Toast(Text(StringId::Str_Common_RequireCount));
    // Made a BigInt before multiplying, so a high price times a large count cannot overflow.
    const BigInt price = BigInt(row->price) * chooser->Count();
    if (!MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(row->priceType, price))
        return SayNotEnough(row->priceType);
    StartRoutine(CR_Buy(_productId, chooser->Count()));
}
