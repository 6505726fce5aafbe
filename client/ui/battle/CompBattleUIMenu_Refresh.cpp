/*
 * Keeps the battle menu current on two clocks. CoRun passes once per real second to make offers,
 * count the limited shop down and show timed events, while OnFrame refreshes the event buttons on
 * frame time and stands still during a pause. Both read the player data afresh on each pass, so a
 * button follows its event about a second late. Offers are guarded by flags in that data, which
 * are cleared just before the popup opens, so that the next pass doesn't repeat it.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/records/SpecialProduct.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/UserPackages.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/CompGUIPopEventPackage.h"
#include "client/ui/shop/OfferParts.h"

namespace {

// Falls below zero once the product has ended, which CountLimitShopDown takes as the sign to look
// for another.
TimeSpan Until(const SpecialProduct& product) { return product.End() - JTimer::Instance()->Get_UTCNow(); }

/// The fair's stalls take its coins; all else is sold for money.
std::string CaptionOf(const DataHotTimeItem& packages) {
    const bool areStalls = CompGUIPopEventPackage::CategoryOf(packages.data) == eProductCategory::eventshop;
    return Text(areStalls ? StringId::Str_Caption_Stalls : StringId::Str_Caption_Offer);
}

}  // namespace

void CompBattleUIMenu::OnEnable() {
    // Sets the remaining time before the routine's first countdown, which would otherwise work on
    // whatever was left from earlier.
    OpenLimitShop();
    StartRoutine(CoRun());
}

void CompBattleUIMenu::OnFrame() {
    if (!IsActive || !_battle || _battle->IsGamePaused()) return;
    if (_untilRefresh <= 0) {
        // The wait starts again at 1 instead of having 1 added, so a very long frame costs one
        // refresh and not several in a row.
        _untilRefresh = 1;
        Update_EventButton();
    }
    _untilRefresh -= Time::Delta();
}

Routine CompBattleUIMenu::CoRun() {
    while (true) {
        // The question is put again before each offer, so that a popup opened by one can hold back
        // the next. What is held back keeps its flag and gets its turn on a later pass.
        if (MayOffer()) OfferJumpingPackage();
        if (MayOffer()) OfferRunePackage();
        if (MayOffer()) AskForReview();
        CountLimitShopDown();
        ShowHotTimes();
        co_await RealSeconds(1);
        // The time left is counted down here and not measured anew; OpenLimitShop is what takes it
        // from the UTC clock.
        _remainLimmitShop = _remainLimmitShop - TimeSpan::FromSeconds(1);
    }
}

/// Never behind a teacher who speaks, before a stage, with whose beginning time goes on, or over reels, which may show
/// a portal and lead away.
bool CompBattleUIMenu::MayOffer() const {
    // The test of _battle has to stay first, since IsLockProductUI uses it without a check.
    return _battle && _battle->IsPlaying() && !_battle->IsRunnigSlotMachine() && !IsLockProductUI() &&
           !TutorialManager::IsPlaying();
}

bool CompBattleUIMenu::IsLockProductUI() const {
    return _battle->IsHoldSpecialPackteUI() || CompGUIWindowManager::Instance()->IsShow() || CompGUIPop::IsActivePop();
}

// Offers, once each

void CompBattleUIMenu::OfferJumpingPackage() {
    PlayerData& player = ChangePlayerData();
    if (!player.showJumpingPackage || !player.jumpingPackage) return;
    const SpecialProduct* offer = player.jumpingPackage->Find(player.jumpingPackageKey);
    const DataShopItem* ware = offer ? WareOf(*offer) : nullptr;
    // Without an offer or its ware the flag stays set, so the next pass tries again.
    if (!ware) return;
    player.showJumpingPackage = false;
    // The grade is the last decimal digit: a value of 1203 gives 3.
    const int32_t grade = ware->tableItem->feature_value_1 % 10;
    JPop::Instance()->ShowJumpingProduct(*ware, offer->productId, offer->buyCnt, Until(*offer), grade);
}

void CompBattleUIMenu::OfferRunePackage() {
    PlayerData& player = ChangePlayerData();
    if (!player.showRunePackage || !player.normalPackage) return;
    for (const auto& [id, offer] : *player.normalPackage) {
        if ((offer.type != "rune1" && offer.type != "rune2") || offer.state != 1) continue;
        const DataShopItem* ware = WareOf(offer);
        // Gives up at the first open rune offer that has no ware, without trying those after it.
        // The flag is still set, so the search is repeated a second later.
        if (!ware) return;
        player.showRunePackage = false;
        return JPop::Instance()->ShowSpecialProduct(*ware, offer.productId, offer.buyCnt, offer.maxBuyCnt, Until(offer),
                                                    4);
    }
}

void CompBattleUIMenu::AskForReview() {
    PlayerData& player = ChangePlayerData();
    if (player.showReviewType == eReviewType::Max) return;
    // The exchange hands the old type to the settings and leaves Max, which the test above reads
    // as nothing to ask.
    UserSettings::UpdateReviewFlag(std::exchange(player.showReviewType, eReviewType::Max));
    JPop::Instance()->ShowReviewPopup();
}

void CompBattleUIMenu::OpenLimitShop() {
    const std::optional<SpecialProduct> offer = MyPlayerData().CheckTimeLimitPackage();
    Show(limitShopButton, offer.has_value());
    if (offer) _remainLimmitShop = Until(*offer);
}

void CompBattleUIMenu::CountLimitShopDown() {
    // With exactly 2 seconds left, two passes write the text and the third, at 0, looks for the
    // next offer. If there is none the time stays at or below zero, so the search goes on every
    // second and finds an offer that comes later.
    if (_remainLimmitShop.TotalSeconds() <= 0) return OpenLimitShop();
    if (limitShopReaminTimeText) limitShopReaminTimeText->text = HoursAndMinutes(_remainLimmitShop);
}

// What runs for a time

void CompBattleUIMenu::ShowHotTimes() const {
    const auto& events = MyPlayerData().Get<SubPlayerData_Event>();
    Show(summonBtnEventGroup, events.GetOpenEvent(eHotTime::Summon));
    Show(runeSummonBtnEventGroup, events.GetOpenEvent(eHotTime::RuneSummon));
    const DataHotTimeItem* packages = events.GetOpenEvent(eHotTime::EventPackage);
    Show(eventPackageButton, packages);
    // The caption depends on the open event's category, so it is written only while there is one.
    if (packages) Write(eventPackageText, CaptionOf(*packages));
    Show(newUserPackageButton, UserPackages::IsOpen(UserType::New, eHotTime::NewUserPackage));
    Show(returnUserPackageButton, UserPackages::IsOpen(UserType::Return, eHotTime::ReturUserPackage));
}

void CompBattleUIMenu::Update_EventButton() const {
    const auto& events = MyPlayerData().Get<SubPlayerData_Event>();
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    for (const EventInfo& info : eventList) {
        // An empty condition means that the button needs no unlocked content. An entry with no
        // event types stays hidden all the same, since any_of is false for an empty list.
        const bool isOpen = info.condition.empty() || progress.IsOpenContent(info.condition);
        const auto runs = [&](EventItemType type) { return events.GetOpenEvent(type) != nullptr; };
        Show(info.eventRoot, isOpen && std::ranges::any_of(info.eventList, runs));
    }
    // Has to follow the loop, which may just have changed the active state of these children. With
    // none active, an open event from CalcOpenEventList is still enough to show the button.
    const bool hasButton = eventButtons && std::ranges::any_of(eventButtons->OwnedChildren(), &GameObject::IsActive);
    Show(showEventButton, hasButton || !SubPlayerData_Event::CalcOpenEventList().empty());
}
