#include "client/ui/shop/CompGUIPopEventPackage.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/FitToRow.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/ShopItems.h"
#include "engine/values/Numbers.h"

COMPONENT(CompGUIPopEventPackage);

eProductCategory CompGUIPopEventPackage::CategoryOf(std::string_view data) {
    if (const auto number = ParseNumber<int32_t>(data)) return eProductCategory(*number);
    return FromName<eProductCategory>(data).value_or(eProductCategory::eventshop);
}

void CompGUIPopEventPackage::Init(std::string_view data, DateTime withdrawn) {
    category = CategoryOf(data);
    resetTime = withdrawn;
    const auto costsMoney = [](const auto* product) { return QVIap::IsStoreProduct(*product); };
    if (std::ranges::all_of(Tables().Get<SubTable_Product>().Get_ItemList(category), costsMoney)) moneyLook.Apply();
    Refresh();
    StartRoutine(EverySecond([this] { ShowRemindTime(); }));
}

void CompGUIPopEventPackage::Refresh() {
    auto packages = MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(category);
    Show(emptyObj, packages.empty());
    Show(notEmptyObj, !packages.empty());
    Fill(shopItemGroup, std::move(packages), [ends = resetTime](ShopItemEventPackage& cell, const DataShopItem* item) {
        cell.SetData(item);
        cell.SetResetTime(ends);
    });
    FitToRow(Object(), *shopItemGroup, 660, 1040);
}

void CompGUIPopEventPackage::ShowRemindTime() {
    const std::string text = CountDownText(resetTime - JTimer::Instance()->Get_UTCNow());
    if (!text.empty()) remindTimeText->text = text;
}

void CompGUIPopEventPackage::OnClickBuyItem(int64_t productId) {
    const auto* product = MyPlayerData().Get<SubPlayerData_Shop>().GetItem(productId);
    QVIap::PuchaseProduct(*product->tableItem, {this, &CompGUIPopEventPackage::Refresh});
}
