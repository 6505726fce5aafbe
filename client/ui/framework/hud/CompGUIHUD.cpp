/*
 * Keeps one HUD per world and fits it to whichever screen asks for it. Each enabled
 * CompGUIHUDSetter stands in a shared list, and the one enabled last passes its options to the
 * HUD, which then shows or hides its panels, back button and asset counters. The HUD is loaded on
 * first use and registers itself when it awakes. Clicks lead from a counter to a purchase popup or
 * the shop, and from the back button to the latest handler.
 */
#include "client/ui/framework/hud/CompGUIHUD.h"

#include <algorithm>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUDItem.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/shop/BuyPopups.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIHUD);
COMPONENT(CompGUIHUDSetter);

namespace {

using ShopTab = CompGUIWindow_Shop::TabType;

// The shop tab that the add button of each asset leads to.
constexpr std::pair<std::string_view, ShopTab> kSoldInShop[] = {
    {AssetId::Asset_GemCash, ShopTab::Key}, {AssetId::Asset_Gem, ShopTab::Dia}, {AssetId::Asset_Gold, ShopTab::Gold}};
constexpr std::string_view kSoldForGems[] = {AssetId::Asset_DailyBossTicket, AssetId::Asset_DealBossTicket,
                                             AssetId::Asset_RankingPVPTicket};

PerWorld<Ref<CompGUIHUD>> instance;
PerWorld<std::vector<Ref<CompGUIHUDSetter>>> enabledList;  // the latest last

}  // namespace

Ref<CompGUIHUD> CompGUIHUD::Instance() {
    Create();
    // Create only loads the prefab; the pointer is set by OnAwake. It stays empty when JResources
    // is gone, so callers at shutdown must expect that.
    return *instance;
}

void CompGUIHUD::Create() {
    if (!*instance && !JResources::IsNull()) JResources::Instance()->Load("GUIHUD_Prefab");
}

void CompGUIHUD::OnAwake() {
    *instance = this;
    JKernel::Instance()->DontDestroyOnLoad(Object());
    backButton->onClick.Add(this, &CompGUIHUD::OnBackButtonClicked);
    RefreshHideTag();
}

void CompGUIHUD::Refresh() {
    Hide(buyPop);  // it belonged to the room before
    Show(wealthPanel, !_optionData.showHudAssetIds.empty());
    Show(tabButtonPanel, _optionData.showTabPanel);
    SetActiveBackButton(_optionData.showBackButton);
    for (const Ref<CompGUIHUDItem>& slot : compGUIHUDItemList) {
        const Ref<CompGUIAssetItem> counter = slot->GetComponent<CompGUIAssetItem>();
        // Reads the counter, so each use below stands behind a check that the slot has one.
        const auto isIn = [&](const auto& ids) { return std::ranges::count(ids, counter->GetAssetID()) > 0; };
        const bool isShown = counter && isIn(_optionData.showHudAssetIds);
        // Decided apart from isShown: a counter that isn't listed may have its button on, but the
        // hidden slot hides it too.
        Show(slot->addButton, counter && !isIn(_optionData.excludeAddButtonAssetIds));
        Show(slot, isShown);
        slot->count->mostWidth = _optionData.widestCount;
        slot->count->Object().Revise();
        // Only shown counters fetch the holding; a hidden one gets it at the Refresh that shows
        // it.
        if (isShown) counter->ShowHolding();
    }
}

Ref<CompGUIAssetItem> CompGUIHUD::CounterOf(std::string_view assetId) const {
    for (const Ref<CompGUIHUDItem>& slot : compGUIHUDItemList) {
        // Hidden slots are searched too, so the counter found need not be visible.
        const Ref<CompGUIAssetItem> counter = slot->GetComponent<CompGUIAssetItem>();
        if (counter && counter->GetAssetID() == assetId) return counter;
    }
    return {};
}

void CompGUIHUD::OnAssetAddButtonClicked(Ref<CompGUIAssetItem> item) {
    // Tickets are bought in the popup on the HUD itself and don't need the shop to be unlocked. An
    // asset in neither table does nothing.
    if (std::ranges::count(kSoldForGems, item->GetAssetID()) > 0) return buyPop->Show(item->GetAssetID());
    for (const auto& [assetId, tab] : kSoldInShop) {
        if (assetId == item->GetAssetID() && CompGUIWindowManager::Check_ContentUnlock(ContentId::Shop)) GoToShop(tab);
    }
}

void CompGUIHUD::GoToShop(ShopTab type) {
    // The tab is set before the window is changed to, so the shop opens on it.
    ShowWindow<CompGUIWindow_Shop>([type](auto& shop) { shop.tabType = type; });
}

bool CompGUIHUD::ActiveBackButton() const { return backButton->Object().IsActive(); }
void CompGUIHUD::SetActiveBackButton(bool isActive) { Show(backButton, isActive); }

void CompGUIHUD::AddHideTag(std::string_view tag) {
    _hideTagHashSet.Add(tag);
    RefreshHideTag();
}

void CompGUIHUD::RemoveHideTag(std::string_view tag) {
    _hideTagHashSet.Remove(tag);
    RefreshHideTag();
}

void CompGUIHUD::ClearHideTag() {
    _hideTagHashSet.clear();
    RefreshHideTag();
}

void CompGUIHUD::Remove_BackButtonEvent(const Callback<>& action) {
    const auto found = std::ranges::find(_backButtonEventList, action);
    // Takes out one entry, the earliest that matches. An action added twice stays registered once.
    if (found != _backButtonEventList.end()) _backButtonEventList.erase(found);
}

void CompGUIHUD::OnBackButtonClicked() {
    // Only the handler added last answers. When it is removed, the one before it takes over.
    if (!_backButtonEventList.empty()) _backButtonEventList.back()();
}

void CompGUIHUD::SetLayer(Ref<GameObject> object, LayerType layer) {
    QVCommon::ChangeLayer(object, int32_t(layer), true);
}

// Setters

void CompGUIHUDSetter::OnEnable() {
    enabledList->push_back(this);
    Refresh();
}

// It makes no HUD: at a reset that may have gone just before.
void CompGUIHUDSetter::OnDisable() {
    // Comes before the check below, so a disabled setter leaves the list even when the HUD isn't
    // redrawn.
    std::erase(*enabledList, Ref<CompGUIHUDSetter>(this));
    if (*instance && !JPlayerDataManager::IsNull() && !JTimer::IsNull()) Refresh();
}

void CompGUIHUDSetter::Refresh() {
    // With no setter left the HUD keeps its last options.
    if (enabledList->empty()) return;
    const Ref<CompGUIHUD> hud = CompGUIHUD::Instance();
    // If A and then B are enabled, B's options hold. When B is disabled A's return; when A goes
    // first, B's are applied again.
    hud->Set_Option(enabledList->back()->optionData);
    hud->Refresh();
}
