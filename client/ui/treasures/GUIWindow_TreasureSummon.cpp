/*
 * Runs the screen where tickets are spent on hunts. Tabs stand for hunts by number, and which are
 * open is read from the player's current boost each time it is needed. RefreshWindow() runs on
 * entry, every second and after a tab is chosen; it repairs the choice through RefreshTabs() and
 * draws it, or leaves the drawing to the tabs' listener. RequestSummon() checks the hunt and the
 * tickets, locks the buttons through isRequesting while the server answers, and opens the result
 * popup. Drawing, request and rate popup go by tabType.
 */
#include "client/ui/treasures/GUIWindow_TreasureSummon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_TreasureSummon.h"
#include "client/data/tables/summons/TreasureRules.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TreasureCommands.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/shop/CompGUIPopEventShop.h"
#include "client/ui/treasures/CompGUIPopTreasureSummonRate.h"
#include "client/ui/treasures/CompGUIPopTreasureSummonResult.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

COMPONENT(GUIWindow_TreasureSummon);

namespace {

using HuntWindow = GUIWindow_TreasureSummon;

constexpr int32_t kNormalTicketItemId = 10037, kPickupTicketItemId = 10038;

}  // namespace

// Hunts and their tabs

bool HuntWindow::VisibleGroups::Has(TabType tab) const { return std::ranges::count(ids, GetGroupId(tab)) > 0; }

/// The boost names them: "2000,3000".
HuntWindow::VisibleGroups HuntWindow::GetVisibleGroupIds(const PlayerData& player) {
    // Starts with the normal hunt in it, which is thus open with no boost at all.
    VisibleGroups open;
    open.boost = player.Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::TreasurePickup);
    if (!open.boost) return open;
    for (const std::string_view word : Split(open.boost->data, ",")) {
        const auto id = ParseNumber<int32_t>(Trim(word));
        // Anything but a known pickup id is dropped: "2000, x, 9000" opens 1000 and 2000.
        if (id && std::ranges::count(PickupGroupIds, *id) > 0) open.ids.push_back(*id);
    }
    return open;
}

HuntWindow::TabType HuntWindow::GetTabType(int32_t groupId) {
    // Undoes GetGroupId(): 3000 / 1000 - 1 is 2, GroupId_3000. The check comes first since 9000
    // would give 8, which is no tab.
    return std::ranges::count(PickupGroupIds, groupId) > 0 ? TabType(groupId / 1000 - 1) : TabType::GroupId_1000;
}

int32_t HuntWindow::GetTicketItemId(int32_t groupId) {
    return groupId == NormalGroupId ? kNormalTicketItemId : kPickupTicketItemId;
}

std::string_view HuntWindow::GetTicketAssetId(int32_t groupId) {
    // Has to split hunts just as GetTicketItemId() does: this id is checked and drawn, that one is
    // sent.
    return groupId == NormalGroupId ? AssetId::Asset_TreasureSummonTicket_0 : AssetId::Asset_TreasureSummonTicket_1;
}

bool HuntWindow::RefreshTabs(const Ref<CompGUITabGroup>& tabs, TabType& tab, const VisibleGroups& open,
                             bool forceSelect) {
    const int32_t count = tabs ? tabs->TabButtonCount() : 0;
    for (int32_t i = 0; i < count; ++i) {
        // The bound guards the cast: a sixth button has no hunt and stays hidden.
        tabs->ShowTab(i, i <= int32_t(TabType::GroupId_5000) && open.Has(TabType(i)));
    }
    if (!open.Has(tab)) tab = TabType::GroupId_1000;
    // Where the group stands on the tab already, the caller draws. Else OnTabSelected() is told,
    // comes back with forceSelect false, finds the index in place and draws then, so that one
    // choice is drawn once.
    if (!tabs || (!forceSelect && tabs->TabIndex() == int32_t(tab))) return true;
    tabs->Select_Tab(int32_t(tab));
    return false;
}

// Dragons

bool HuntWindow::Owns(std::string_view dragonId) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(dragonId);
    return line && line->isHave;
}

bool HuntWindow::ShouldShowTreasureShopItem(const DataShopItem& item) {
    const int32_t itemId = item.items.empty() ? 0 : item.items[0].assetId;
    const auto* row = Tables().Get<SubTable_Item>().Get_Item(itemId);
    // Offers that are no treasure, or are missing from the table, aren't held back.
    if (!row || row->type != eItemType::DragonTreasure) return true;
    const std::string_view dragon = TryGetTreasureDragonId(Tables(), itemId);
    // A treasure tied to no dragon is shown too; the others depend on ownership and the time now.
    return dragon.empty() || IsTreasureDragonEligible(Tables(), dragon, Owns, JTimer::Instance()->Get_UTCNow());
}

// What it shows

std::string HuntWindow::FormatEventRemainTime(TimeSpan remain) { return PlainHoursToSeconds(remain); }

void HuntWindow::OnEnable() {
    CompGUIWindow::OnEnable();
    // Each tick moves the countdown and leaves a hunt whose boost has ended.
    StartRoutine(EverySecond([this] { RefreshWindow(false); }));
}

void HuntWindow::OnDisable() {
    // Whatever becomes of a request under way, the window opens next time with its buttons free.
    isRequesting = false;
    CompGUIWindow::OnDisable();
}

void HuntWindow::RefreshWindow(bool forceSelect) {
    const VisibleGroups open = GetVisibleGroupIds(MyPlayerData());
    if (RefreshTabs(tabGroup, tabType, open, forceSelect)) RefreshCurrentTab(open);
}

void HuntWindow::RefreshCurrentTab(const VisibleGroups& open) {
    const int32_t group = GetGroupId(tabType);
    const auto* row = Tables().Get<SubTable_TreasureSummon>().Get_Item(group);
    titleTexts->text = row ? Text(row->contentTitle) : "";
    subTitleText->text = row ? Text(row->contentSubTitle) : "";
    // This runs every second, so the pictures are loaded and the front one replayed just when the
    // art changes.
    if (const std::string_view art = row ? row->contentBG : ""; _shownArt != art) {
        _shownArt = art;
        contentBG->picture = JResources::LoadTexture(art, Object());
        contentFrontImage->picture = row ? JResources::LoadTexture(row->contentFrontImage, Object()) : "";
        Hide(contentFrontImage);  // so that it drops in anew
        Show(contentFrontImage);
    }
    // The normal hunt shows no time, even while a boost runs for others.
    ShowTime(tabType == TabType::GroupId_1000 ? nullptr : open.boost);
    const std::string ticket = ResourceManager::GetSprite_AssetIcon(GetTicketAssetId(group));
    costOneImage->picture = costMultipleImage->picture = ticket;
    btnOne->interactable = btnMultiple->interactable = row && !isRequesting;
}

void HuntWindow::ShowTime(const DataHotTimeItem* boost) {
    eventTime->text = boost ? FormatEventRemainTime(boost->endTime - JTimer::Instance()->Get_UTCNow()) : "";
    Show(eventTime, boost);
    Show(dateGroup, boost);
}

// What the player does

void HuntWindow::OnTabSelected(int32_t index) {
    if (index < 0 || index > int32_t(TabType::GroupId_5000)) return;
    // The tab may be closed by now; RefreshWindow() then goes back to the first.
    tabType = TabType(index);
    RefreshWindow(false);
}

/// The result tells which treasures are new, so those that he has are noted before.
Routine HuntWindow::RequestSummon(int32_t multiple) {
    // Noted before the wait, as tabType can change during it.
    const int32_t group = GetGroupId(tabType);
    // Asked anew, as the boost can end between two refreshes.
    const bool isOpen = GetVisibleGroupIds(MyPlayerData()).Has(tabType);
    if (isRequesting || !isOpen || !Tables().Get<SubTable_TreasureSummon>().ContainsKey(group)) co_return;
    const std::string_view ticket = GetTicketAssetId(group);
    if (!MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(ticket, multiple))
        co_return JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, std::string(ticket));

    std::vector<int32_t> preOwned;
    for (const ItemInfo& treasure : MyPlayerData().Get<SubPlayerData_DragonTreasure>().GetAll())
        preOwned.push_back(treasure.itemId);
    isRequesting = true;
    // Now rather than with the next tick, so that the buttons lock at once.
    RefreshWindow(false);
    const auto answer = co_await UnseenGains::Ask<PacketEnum::DragonTreasureSummon>(
        {.groupIndex = group, .ticketItemId = GetTicketItemId(group), .multiple = multiple});
    isRequesting = false;
    // If the window closed during the wait, it isn't redrawn, but finds still get their popup.
    if (IsRunning()) RefreshWindow(false);
    if (!answer || answer->summonResults.empty()) co_return;
    if (const auto pop = ShowPopup<CompGUIPopTreasureSummonResult>()) pop->Set(answer->summonResults, preOwned);
}

void HuntWindow::OnOpenRatePopup() {
    if (const auto pop = ShowPopup<CompGUIPopTreasureSummonRate>()) pop->SetInitialGroupId(GetGroupId(tabType));
}

void HuntWindow::OnOpenShopPopup() {
    if (const auto shop = ShowPopup<CompGUIPopEventShop>())
        shop->Init(eProductCategory::treasureshardshop, AssetId::Asset_TreasureShard, ShouldShowTreasureShopItem);
}
