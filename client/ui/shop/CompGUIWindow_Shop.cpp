/*
 * Fills the tabs of a shop from the player's product lists and starts purchases. Enter gives the
 * tabs their badges, hides those without products and settles on one. The choice lives in tabType,
 * which OnSelectTab sets before Refresh reads it to fill that tab's scroll. A purchase goes
 * through QVIap, which calls Refresh back on success.
 */
#include "client/ui/shop/CompGUIWindow_Shop.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/ShopItems.h"
#include "client/ui/social/CompGUIPop_Post.h"
#include "client/ui/views/PopAlarm.h"

COMPONENT(CompGUIWindow_Shop);

// In the order of TabType, since Enter takes the index for the tab. Tabs beyond these three get no
// badge id here.
static constexpr const char* kDotsOfTabs[] = {NotiInfoId::GetShopKeyTabKey(), NotiInfoId::GetShopDiaTabKey(),
                                              NotiInfoId::GetShopGoldTabKey()};

static std::vector<const DataShopItem*> ProductsOf(int32_t tab) {
    // Categories run one ahead of the tabs: tab 0 asks for category 1.
    return MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(eProductCategory(tab + 1));
}

void CompGUIWindow_Shop::Enter(bool) {
    for (int32_t tab = 0; tab < std::ssize(kDotsOfTabs); ++tab) {
        tapGroup->Get_TabButton(tab)->Object().GetComponentInChildren<JNoti>()->SetNotiId(kDotsOfTabs[tab]);
    }
    for (int32_t tab = 0; tab < int32_t(TabType::Length); ++tab) {
        const bool hasProducts = !ProductsOf(tab).empty();
        Show(tapGroup->Get_TabButton(tab), hasProducts);
        // The first tab with products wins, unless the opener or an earlier visit has already left
        // a choice.
        if (hasProducts && tabType == TabType::None) tabType = TabType(tab);
    }
    tapGroup->Select_Tab(int32_t(tabType == TabType::None ? TabType::Key : tabType));
}

void CompGUIWindow_Shop::OnIAPIntializedSuccess() const {
    if (const auto pop = JPop::Instance(); pop->IsPopWaitingShow()) pop->PopWaitingClose();
}

void CompGUIWindow_Shop::OnSelectTab(int32_t index) {
    tabType = TabType(index);
    tabScroll.at(index)->ResetPosition();
    Refresh();
}

void CompGUIWindow_Shop::Refresh() {
    const auto tab = int32_t(tabType);
    FillShelf(tabScroll.at(tab), ProductsOf(tab));
    JNoti::Refresh();
}

Routine CompGUIWindow_Shop::OnBuyItem(int64_t productId) {
    const auto player = JPlayerDataManager::Root();  // keeps the product beyond the wait
    const DataShopItem& product = *player->Get<SubPlayerData_Shop>().GetItem(productId);
    const ItemInfo goods = product.items.empty() ? ItemInfo() : product.items[0].ToItem();
    // A package is judged by its first item alone. What the store sells is not asked about here.
    const bool mustAsk = goods.IsIncome() && !QVIap::IsStoreProduct(*product.tableItem);
    // Again when a stage was won meanwhile, since he shall get what he has agreed to.
    for (int64_t agreed = 0; mustAsk && agreed != goods.Worth();) {
        // Worth is read anew on each round. If he agrees to 500 and it has become 600 by the time
        // he answers, the loop asks again with 600.
        agreed = goods.Worth();
        const std::string question =
            Text(StringId::Str_PopAlarm_ConfirmBuyGold, product.tableItem->price, FormatValue(agreed, "N0"));
        if (!co_await Ask<PopAlarm>({.contentText = question})) co_return;
    }
    QVIap::PuchaseProduct(*product.tableItem, {this, &CompGUIWindow_Shop::Refresh});
}

Routine CompGUIWindow_Shop::OnClickPost() { return CompGUIPop_Post::CR_Open(); }
