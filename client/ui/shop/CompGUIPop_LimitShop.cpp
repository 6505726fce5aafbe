#include "client/ui/shop/CompGUIPop_LimitShop.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/shop/LimitPackageGroup.h"
#include "engine/values/StableSort.h"

COMPONENT(CompGUIPop_LimitShop);

enum class Order { AsSent, ByPriority, ByProduct };

struct CompGUIPop_LimitShop::Kind {
    OfferPack pack;
    std::string_view type;  // "" for all of the pack
    Order order = Order::AsSent;
    TabType look = TabType::None;
    int32_t star = 0;  // from which a dragon jumps
};

namespace {

/// Whatever the shop doesn't sell at the moment comes last.
int32_t PriorityOf(const SpecialProduct& offer) {
    const auto wares = MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(eProductCategory::timelimitpackage);
    const auto ware = std::ranges::find(wares, offer.productId, &DataShopItem::productId);
    return ware != wares.end() ? (*ware)->tableItem->ui_priority : INT32_MAX;
}

}  // namespace

/// By tab.
const CompGUIPop_LimitShop::Kind CompGUIPop_LimitShop::kKinds[] = {
    {&PlayerData::timeLimitPackage, "no_gem", Order::AsSent, TabType::Gem},
    {&PlayerData::timeLimitPackage, "no_key", Order::AsSent, TabType::Key},
    {&PlayerData::weeklyPackage, "", Order::ByPriority, TabType::Weekly},
    {&PlayerData::summonFestivalPackage, "", Order::ByProduct, TabType::SummonFestival},
    {&PlayerData::normalPackage, "", Order::ByProduct, TabType::Weekly},
    {&PlayerData::jumpingPackage, "dragon_id_1", Order::AsSent, TabType::None, 1},
    {&PlayerData::jumpingPackage, "dragon_id_3", Order::AsSent, TabType::None, 3},
    {&PlayerData::jumpingPackage, "dragon_id_5", Order::AsSent, TabType::None, 5},
};

CompGUIPop_LimitShop::Offers CompGUIPop_LimitShop::OffersOf(const Kind& kind) {
    Offers offers;
    const auto& pack = MyPlayerData().*kind.pack;
    if (!pack) return offers;
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    for (const auto& [key, offer] : *pack) {
        if (IsActiveProduct(offer, now) && WareOf(offer) && (kind.type.empty() || offer.type == kind.type)) {
            offers.push_back(offer);
        }
    }
    if (kind.order == Order::ByProduct) StableSort(offers, [](const auto& offer) { return offer.productId; });
    if (kind.order == Order::ByPriority) StableSort(offers, PriorityOf);
    return offers;
}

void CompGUIPop_LimitShop::Open() {
    CompGUIPop::Open();
    Listen(MyPlayerData().Get<SubPlayerData_Shop>().OnOffersChanged, &CompGUIPop_LimitShop::ShowSoldOut);
    ShowTabs();
}

/// Its offers may have made room for others.
void CompGUIPop_LimitShop::BeginDay() {
    _firstTab = _tabType;
    ShowTabs();
}

void CompGUIPop_LimitShop::ShowTabs() {
    _tabType = TabType::None;
    InvalidateAllTabs();
    int32_t first = 0;
    for (int32_t tab = int32_t(TabType::Max) - 1; tab >= 0; --tab) {
        const bool hasOffers = !OffersOf(kKinds[tab]).empty();
        tabGroup->ShowTab(tab, hasOffers);
        if (hasOffers) first = tab;
    }
    const TabType asked = std::exchange(_firstTab, TabType::None);
    tabGroup->Select_Tab(asked == TabType::None ? first : int32_t(asked));
}

void CompGUIPop_LimitShop::OnSelectTab(int32_t index) {
    if (index < 0 || index >= int32_t(TabType::Max) || _tabType == TabType(index)) return;
    _tabType = TabType(index);
    ShowOnly(contentScroll, index);
    if (!std::exchange(_loaded[size_t(index)], true)) BuildTab(_tabType);
    ShowSoldOut();
}

void CompGUIPop_LimitShop::ShowSoldOut() const {
    if (_tabType == TabType::None) return;
    const bool isWeekly = _tabType == TabType::Weekly || _tabType == TabType::SummonFestival;
    soldOutText->text = Text(isWeekly ? StringId::Str_DragonShop_LimitCount : StringId::Str_ToastMsg_NoneBuyCount);
    Show(soldOut, OffersOf(kKinds[size_t(_tabType)]).empty());
}

void CompGUIPop_LimitShop::BuildTab(TabType tab) {
    const Kind& kind = kKinds[size_t(tab)];
    const auto fill = [&kind](LimitPackageGroup& cell, const SpecialProduct& offer) {
        cell.SetData(*WareOf(offer), offer, kind.look);
    };
    const Offers offers = OffersOf(kind);
    switch (tab) {
        case TabType::Gem: return Fill(std::vector{gemProduct}, offers, fill);
        case TabType::Key: return Fill(std::vector{keyProduct}, offers, fill);
        case TabType::Weekly: return Fill(weeklyProduct, offers, fill);
        case TabType::SummonFestival: return Fill(summonFestivalProduct, offers, fill);
        case TabType::Rune: return Fill(normalPackagelProduct, offers, fill);
        default: break;
    }
    Fill(jumpingProduct[size_t(tab) - size_t(TabType::Jumping1)], offers,
         [star = kind.star](JumpingPackageGroup& cell, const SpecialProduct& offer) {
             if (!cell.SetData(*WareOf(offer), offer, star)) cell.Object().SetActive(false);
         });
}

void CompGUIPop_LimitShop::InvalidateTab(TabType tab) {
    if (tab < TabType::Max) _loaded[size_t(tab)] = false;
}
