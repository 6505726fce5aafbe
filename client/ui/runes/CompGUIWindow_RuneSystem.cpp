/*
 * Runs the rune window: it reads the level tables, opens the page and the popups, and passes news
 * of the player's runes on to them. Enter sets everything up in a fixed order, then leaves a
 * routine running that looks at the festival and the free summons. The popup now open is kept in
 * currentPopup, which decides what the back button does and whether news of mastery may be shown.
 */
#include "client/ui/runes/CompGUIWindow_RuneSystem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/CompGUIPopRuneMateryResult.h"
#include "client/ui/runes/CompGUIPopRuneSummonResult.h"
#include "client/ui/runes/CompGUIRuneSystemMain.h"
#include "client/ui/runes/PopBuyWithRuneTicket.h"
#include "client/ui/runes/Runes.h"
#include "client/ui/shop/CompGUIPop_LimitShop.h"
#include "client/ui/shop/OfferParts.h"

COMPONENT(CompGUIWindow_RuneSystem);

namespace {

// The main page must be the first in the list, and the list must not be empty.
Ref<CompGUIRuneSystemMain> MainOf(const std::vector<Ref<CompGUIRuneSystemBasic>>& pages) {
    return pages.front().As<CompGUIRuneSystemMain>();
}

}  // namespace

// Coming and going

void CompGUIWindow_RuneSystem::Enter(bool) {
    // Levels come first, since the main page hands them to its gauges as soon as it opens.
    ReadLevels();
    for (const auto& page : pages) page->Init(*this);
    for (const auto& popup : popups) popup->Init(*this);
    RefreshRuneSummonFestivalState(true);
    // With no popup open, this already tells of a mastery level that is still pending.
    OpenPopup(ePopup::None);
    ChangePage(ePage::Main);

    const SubPlayerData_RuneInfo& runes = MyRunes();
    Listen(runes.OnChanged, &CompGUIWindow_RuneSystem::OnRuneInfoChanged);
    Listen(runes.OnRuneAction, &CompGUIWindow_RuneSystem::OnRuneAction);
    // Must stand before the start of the watch: it ends one left from an earlier entry, so that
    // two never run side by side.
    StopAllRoutines();
    StartRoutine(CR_WatchRuneSummonFestivalState());
    // Only after ChangePage, because opening the main page clears the chosen socket.
    MainOf(pages)->SelectDefaultSlot();
    ShowShopButton();
}

void CompGUIWindow_RuneSystem::Exit() { Hide(buyPop, popups, pages); }

void CompGUIWindow_RuneSystem::ReadLevels() {
    // The sorting matters: LevelPlace walks the rows upwards and stops at the first need that
    // isn't met.
    runeSummonLevels = Tables().Get<SubTable_RuneSummonLevel>().SortedBy(&SubTableItem_RuneSummonLevel::needCount);
    runeMasteryLevels = Tables().Get<SubTable_RuneMastery>().SortedBy(&SubTableItem_RuneMastery::needPoint);
}

// Undoes one layer for each press, from the top down: the buying panel, the popup, the managing
// state, and last the window itself. A summon result that is still animating is only hurried and
// stays open, so closing it takes another press.
void CompGUIWindow_RuneSystem::BackWindow() {
    const auto main = MainOf(pages);
    if (buyPop->Object().IsActive()) return Hide(buyPop);
    if (currentPopup == ePopup::SummonResult && SummonResult()->IsAnimating()) {
        SummonResult()->RequestFastForward();
    } else if (currentPopup != ePopup::None) {
        OpenPopup(ePopup::None);
    } else if (main->IsAnim()) {
        // The press is swallowed until the page has come to rest.
        return;
    } else if (main->state() == CompGUIRuneSystemMain::State::Manage) {
        main->ChangeState(CompGUIRuneSystemMain::State::Normal);
    } else {
        CompGUIWindow::BackWindow();
    }
}

// Pages and popups

void CompGUIWindow_RuneSystem::ChangePage(ePage page) {
    ShowOnly(pages, int32_t(page));
    pages[size_t(page)]->Open();
}

void CompGUIWindow_RuneSystem::OpenPopup(ePopup popup) {
    // Set before TellOfMastery below, which shows nothing while a popup counts as open.
    currentPopup = popup;
    Hide(buyPop);
    if (popup == ePopup::None) {
        // None has no entry in the list, so it must return before the list is indexed.
        Hide(popups);
        return TellOfMastery();
    }
    Show(popups[size_t(popup)]);
    popups[size_t(popup)]->Open();
}

Ref<CompGUIPopRuneSummonResult> CompGUIWindow_RuneSystem::SummonResult() const {
    return popups[size_t(ePopup::SummonResult)].As<CompGUIPopRuneSummonResult>();
}

// News of the player's runes

void CompGUIWindow_RuneSystem::OnRuneInfoChanged() {
    MainOf(pages)->ApplyRuneInfo(false);
    TellOfMastery();
}

void CompGUIWindow_RuneSystem::OnRuneAction(RuneActionType action, ActionPhase phase) {
    for (const auto* group : {&pages, &popups}) {
        for (const auto& one : *group) {
            // Hidden pages and popups hear nothing, and have to read the present state when they
            // open.
            if (one->Object().IsActive()) one->OnRuneAction(action, phase);
        }
    }
}

/// New runes are looked at first.
void CompGUIWindow_RuneSystem::TellOfMastery() const {
    // Held back while a popup is open; closing it through OpenPopup asks again, so the news isn't
    // lost.
    if (currentPopup == ePopup::None && MyRunes().HasPendingMasteryLevelUp()) ShowPopup<CompGUIPopRuneMateryResult>();
}

// The festival

void CompGUIWindow_RuneSystem::RefreshRuneSummonFestivalState(bool forceNotify) {
    const bool isActive = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::RuneSummon);
    // The new state is stored before the event is raised, so a listener that asks the window gets
    // the same answer.
    const bool wasActive = std::exchange(isRuneSummonFestivalActive, isActive);
    if (forceNotify || wasActive != isActive) OnRuneSummonFestivalStateChanged.Raise(isActive);
}

/// Each second. When the time of the free summons is over, the server is asked once for new ones.
Routine CompGUIWindow_RuneSystem::CR_WatchRuneSummonFestivalState() {
    constexpr double kInterval = 1, kRetry = 3;  // real seconds
    int64_t renewed = 0;
    double nextTry = 0;
    while (true) {
        RefreshRuneSummonFestivalState(false);
        const int64_t expiry = MyRunes().FreeCountExpireDt();
        // An expiry of 0 means that there is nothing to wait for.
        const bool isOver = expiry > 0 && DateTime::FromUnixMilliseconds(expiry) <= JTimer::Instance()->Get_UTCNow();
        if (isOver && expiry != renewed && Time::Real() >= nextTry) {
            // Success marks this expiry as done, and only a different one leads to another
            // request. After a failure at second 10, the next try comes no sooner than 13. The
            // loop waits for the answer, so requests don't overlap.
            if (co_await Ask<PacketEnum::RuneMainInfo>())
                renewed = expiry;
            else
                nextTry = Time::Real() + kRetry;
        }
        co_await RealSeconds(kInterval);
    }
}

// The shop

void CompGUIWindow_RuneSystem::ShowShopButton() const {
    const auto isOnSale = [](const auto& offer) {
        return IsActiveProduct(offer.second, JTimer::Instance()->Get_UTCNow());
    };
    const auto& offers = MyPlayerData().weeklyPackage;
    // Without any weekly offers the button is hidden.
    Show(shopBtn, offers && std::ranges::any_of(*offers, isOnSale));
}

void CompGUIWindow_RuneSystem::OnClickLImitShopBtn() {
    if (const auto shop = ShowPopup<CompGUIPop_LimitShop>()) shop->OnWeekly();
}
