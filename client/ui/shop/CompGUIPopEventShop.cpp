#include "client/ui/shop/CompGUIPopEventShop.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/FitToRow.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/ShopItems.h"

COMPONENT(CompGUIPopEventShop);

/// Others are called as the template says.
static constexpr std::pair<eProductCategory, const char*> kTitles[] = {
    {eProductCategory::lunarcoinshop, StringId::Str_UI_NewYear_ShopTitle},
    {eProductCategory::ornamentshop, StringId::Str_UI_TreeEvent_ShopTitle},
    {eProductCategory::cherrycoinshop, StringId::Str_UI_CherryEvent_ShopTitle},
    {eProductCategory::treasureshardshop, StringId::Str_Pop_TreasureSummon_ShardShop_Title},
};

void CompGUIPopEventShop::Init(eProductCategory newCategory, std::string_view assetId, Filter filter) {
    category = newCategory;
    viewAssetId = assetId;
    itemFilter = std::move(filter);
    for (const auto& [shop, title] : kTitles) {
        if (shop == category) titleText->text = Text(title);
    }
    Refresh();
}

void CompGUIPopEventShop::Refresh() {
    auto products = MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(category);
    if (itemFilter) std::erase_if(products, [this](const DataShopItem* product) { return !itemFilter(*product); });
    FillShelf(shopItemGroup, std::move(products));
    FitToRow(Object(), *shopItemGroup, 500, 960);
    assetItem->SetAndRefresh(MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(viewAssetId));
}

Routine CompGUIPopEventShop::OnClickBuyItem(int64_t productId) {
    const auto player = JPlayerDataManager::Root();  // keeps the product beyond the wait
    const DataShopItem* product = player->Get<SubPlayerData_Shop>().GetItem(productId);
    const auto count = co_await Ask<PopBuyWithAssetMinMax>({.item = product});
    if (count) QVIap::PuchaseProduct(*product->tableItem, {this, &CompGUIPopEventShop::Refresh}, {}, true, *count);
}
