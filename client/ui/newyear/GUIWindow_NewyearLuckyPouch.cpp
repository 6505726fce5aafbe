/*
 * Runs the game of one growing pouch: the player starts it, then either opens it for its rewards
 * or risks it for the next step. The store holds the pouch and the ranking, and its OnChanged
 * leads to RefreshUI, which draws from there. The three player actions share one course:
 * PlayableBag checks, SetBusy(true) locks, a request is awaited, the result is played and
 * SetBusy(false) redraws. While _isBusy is set, RefreshUI updates just the ranking and the time,
 * so an answer can't give away the outcome before its animation.
 */
#include "client/ui/newyear/GUIWindow_NewyearLuckyPouch.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/tables/events/SubTable_LunarEvent.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/ui/events/EventRankRow.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/newyear/CompGUIPopNewyearResult.h"
#include "client/ui/newyear/NewYearUIUtil.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Motion.h"
#include "engine/widgets/Image.h"

COMPONENT(GUIWindow_NewyearLuckyPouch);

using namespace NewYearUIUtil;

namespace {

/// A pouch of which the server tells nothing else than that it is being settled doesn't count.
const NewYearBagInfo* KnownBag() {
    const NewYearBagInfo* info = Store().BagInfo();
    return info && info->code == 0 ? info : nullptr;
}

}  // namespace

// The window

void GUIWindow_NewyearLuckyPouch::OnEnable() {
    CompGUIWindow::OnEnable();
    Listen(Store().OnChanged, &GUIWindow_NewyearLuckyPouch::RefreshUI);
    // A closing in the middle of an opening can leave this overlay shown, so each enabling starts
    // with it hidden.
    Hide(openPouch_obj);
    RefreshUI();
    StartRoutine(EverySecond([this] { UpdateRemainTime(); }));
}

void GUIWindow_NewyearLuckyPouch::OnDisable() {
    // A routine that ends with the window would not reach its SetBusy(false), and the next visit
    // would find the buttons locked and the way back closed.
    _isBusy = false;
    CompGUIWindow::OnDisable();
}

void GUIWindow_NewyearLuckyPouch::Enter(bool) {
    LeaveAtSeasonEnd(*this, SeasonEndOf(Store().BagInfo()));
    // The answer isn't awaited here. The window shows what the store already has until OnChanged
    // reports something newer.
    Store().NotifyNewYearAction(NewYearActionType::LuckyPouchInfo, ActionPhase::BeforeSend);
    JGameServer::Instance()->Send<PacketEnum::NewyearLuckyPouchInfo>();
}

void GUIWindow_NewyearLuckyPouch::BackWindow() {
    if (!_isBusy) CompGUIWindow::BackWindow();
}

// What is shown

void GUIWindow_NewyearLuckyPouch::RefreshUI() {
    const NewYearBagInfo* info = KnownBag();
    // The ranking gets the unfiltered info, so it stays visible while the season is being settled,
    // when KnownBag gives null.
    UpdateRankings(Store().BagInfo());
    UpdateRemainTime();
    if (_isBusy) return;
    // A known pouch at step 0 is described as step 1, so the player sees the name, chance and
    // rewards of what a start would bring. ApplyPouch below gets the real step, because its
    // indicators must stay locked until then.
    ApplyStepInfo(info ? std::max(info->step, 1) : 0, info);
    UpdateButtons(info);
    ApplyPouch(info ? info->step : 0);
}

void GUIWindow_NewyearLuckyPouch::ApplyStepInfo(int32_t step, const NewYearBagInfo* info) const {
    constexpr float kHundredths = 100;
    const float gauge = info ? info->gaugePercent : 0;
    nameText->text = GetLuckyPouchName(step);
    progressText->text = GaugeText(gauge);
    // The text may pass 100 but the slider can't: a gauge of 64 gives 0.64, one of 130 reads as
    // 130 and fills the slider to 1.
    progressSlider->Set(std::clamp(gauge / 100, 0.f, 1.f));
    bulletCountText->text = FormatValue(info ? info->actionCount : 0, "N0");
    // The chance is stored in hundredths of a percent: 6550 is shown as 65.5.
    successRateText->text = PercentText(float(Store().GetBagOpenChance(step)) / kHundredths, "0.#");
    Fill(successRewardItemList, Store().GetBagSuccessRewards(step));
    // Without info the step is 0, and step + 1 would preview the first pouch as if it were an
    // upgrade, hence the empty list.
    Fill(upgradePreviewRewardItemList, info ? Store().GetBagSuccessRewards(step + 1) : std::vector<ItemInfo>());
}

void GUIWindow_NewyearLuckyPouch::UpdateButtons(const NewYearBagInfo* info) const {
    const int32_t step = info ? info->step : 0;
    // The step table sets the limit: a pouch whose next step has no row can be opened but not
    // upgraded.
    const bool canGrow = step > 0 && Store().GetBagStepTableItem(step + 1);
    btnStart->interactable = info && step < 1 && !_isBusy;
    btnOpen->interactable = step > 0 && !_isBusy;
    btnUpgrade->interactable = canGrow && !_isBusy;
    startStateGroup->Apply(step < 1 ? "Start" : "Normal");
    upgradeStateGroup->Apply(canGrow ? "Normal" : "Disabled");
}

/// One that is not started yet looks like the first.
void GUIWindow_NewyearLuckyPouch::ApplyPouch(int32_t step) const {
    if (luckyPouchSprites.empty()) return;
    // Steps count from 1, the lists from 0. With six sprites, steps 0 and 1 give index 0, step 3
    // gives 2 and step 9 stays at 5. The empty list has to be ruled out first, as 0 - 1 would wrap
    // around. clothColors is read with the same index and so needs as many entries as the sprites.
    const size_t index = std::min(size_t(std::max(step, 1)), luckyPouchSprites.size()) - 1;
    imgPouch->ShowNamed(luckyPouchSprites[index]);
    imgOpenPouch->ShowNamed(luckyPouchSprites[index]);
    for (const auto& cloth : cloths) cloth->color = clothColors[index];
    for (size_t i = 0; i < indicatorStateGroups.size(); ++i) {
        indicatorStateGroups[i]->Apply(step > 0 && i == index ? "Active" : "Lock");
    }
}

/// The list may end above the player.
void GUIWindow_NewyearLuckyPouch::UpdateRankings(const NewYearBagInfo* info) const {
    const std::vector<RankerInfoDto> rankers = info ? SortedRankers(info->entries) : std::vector<RankerInfoDto>();
    Fill(scrollPooling, rankers, [](CompGUINewyearRankingItem& row, const RankerInfoDto& ranker) {
        // Looks the info up again for each row instead of keeping the pointer, so a row drawn
        // after a change of the store doesn't use an old one.
        const NewYearBagInfo* present = Store().BagInfo();
        row.SetData(ranker, present ? present->GetProfile(ranker.uid) : nullptr,
                    RankRewardsOf(present ? present->eventId : 0, ranker.rank));
    });
    const auto found = std::ranges::find(rankers, MyPlayerData().uid, &RankerInfoDto::uid);
    if (!info || (!info->me && found == rankers.end() && info->myRank < 1)) return myRankingItem->ClearView();
    // The player's own row comes from the best source there is: the server's own entry, else the
    // one in the list, else one built from rank and score. Someone ranked 250th under a list of
    // 100 gets the last kind. The check above has made sure that myRank is at least 1 in that
    // case.
    const RankerInfoDto own = info->me                 ? SortedRankers(std::array{*info->me}).front()
                              : found != rankers.end() ? *found
                                                       : RankerInfoDto{MyPlayerData().uid, info->myRank, info->score};
    const Profile* card = info->GetProfile(own.uid);
    myRankingItem->SetData(own, card ? card : &MyPlayerData().profile, RankRewardsOf(info->eventId, own.rank));
}

/// Until the server has told of the season, that of the event.
void GUIWindow_NewyearLuckyPouch::UpdateRemainTime() const {
    remainTimeText->text = SeasonRemainText(Store().BagInfo());
    const DataEventItem* event = EventUIUtil::GetOpenEvent(EventItemType::LUCKY_POUCH);
    if (!remainTimeText->text.empty() || !event) return;
    remainTimeText->text = EventUIUtil::FormatRemainTime(event->GetRemindTime(JTimer::Instance()->Get_UTCNow()));
}

// What the player does

void GUIWindow_NewyearLuckyPouch::SetBusy(bool isBusy) {
    // Has to be set before RefreshUI, which would otherwise still skip the pouch and the buttons.
    // The redraw also catches up with whatever changed in the store meanwhile.
    _isBusy = isBusy;
    if (!isBusy) return RefreshUI();
    for (const auto& button : {btnStart, btnOpen, btnUpgrade}) button->interactable = false;
}

const NewYearBagInfo* GUIWindow_NewyearLuckyPouch::PlayableBag() const {
    // Checked on the unfiltered info, since KnownBag would already have dropped a bag whose code
    // says it is settling. A busy window or an unknown bag gives null without a message.
    if (IsSettling(Store().BagInfo())) return ShowSettlementMessage(), nullptr;
    return _isBusy ? nullptr : KnownBag();
}

Routine GUIWindow_NewyearLuckyPouch::OnStartPouch() {
    const NewYearBagInfo* bag = PlayableBag();
    if (!bag || bag->step > 0) co_return;
    if (bag->actionCount < 1) co_return Toast(Text(StringId::Str_NotEnough_LuckPouch), ToastLook::Fail);
    SetBusy(true);
    Store().NotifyNewYearAction(NewYearActionType::LuckyPouchStart, ActionPhase::BeforeSend);
    // The bag is read for the request before the wait and not touched afterwards, as the answer
    // may change the store. SetBusy(false) reads it anew.
    co_await Ask<PacketEnum::NewyearLuckyPouchStart>({.eventId = bag->eventId});
    SetBusy(false);
}

Routine GUIWindow_NewyearLuckyPouch::OnOpen() {
    const NewYearBagInfo* bag = PlayableBag();
    if (!bag || bag->step < 1) co_return;
    SetBusy(true);
    Store().NotifyNewYearAction(NewYearActionType::LuckyPouchOpen, ActionPhase::BeforeSend);
    // The step goes along as the level that the player means to open.
    const auto answer = co_await Ask<PacketEnum::NewyearLuckyPouchOpen>({.eventId = bag->eventId, .level = bag->step});
    if (answer && answer->newYearBagOpen) {
        Show(openPouch_obj);
        co_await openAnimator->Play("Open");
        co_await ShowResult(answer->newYearBagOpen->success, answer->newYearBagOpen->rewards);
    }
    SetBusy(false);
}

/// One that bursts is seen to do so. A refusal looks the same, and takes nothing.
Routine GUIWindow_NewyearLuckyPouch::OnUpgrade() {
    const NewYearBagInfo* bag = PlayableBag();
    if (!bag || bag->step < 1 || !Store().GetBagStepTableItem(bag->step + 1)) co_return;
    SetBusy(true);
    Store().NotifyNewYearAction(NewYearActionType::LuckyPouchUpgrade, ActionPhase::BeforeSend);
    const auto answer = co_await Ask<PacketEnum::NewyearLuckyPouchUpgrade>({.eventId = bag->eventId});
    // Stays empty both without an answer and with an answer that carries no upgrade. Either way
    // the failure is played, but no result follows.
    const auto grown = answer ? answer->newYearBagUpgrade : std::nullopt;
    const bool isSuccess = grown && grown->success;
    // Kept instead of awaited at once, so that a success can go on to the opening or the result
    // while it plays. A failure is awaited before its result covers it.
    const Playing seen = animator->Play(isSuccess ? "Success" : "Failed");
    if (isSuccess && !grown->rewards.empty()) {  // the last one opens by itself
        // RefreshUI is held back while busy, so the final look has to be applied by hand before
        // the opening shows it.
        ApplyPouch(int32_t(luckyPouchSprites.size()));
        Show(openPouch_obj);
        co_await openAnimator->Play("Open");
    } else if (!isSuccess) {
        co_await seen;
    }
    if (grown) co_await ShowResult(isSuccess, grown->rewards);
    // The return to "Default" must wait, or it would cut a success animation short.
    co_await seen;
    animator->Play("Default");
    SetBusy(false);
}

Routine GUIWindow_NewyearLuckyPouch::ShowResult(bool isSuccess, std::vector<ItemInfo> rewards) {
    Hide(openPouch_obj);
    // Growing by one step usually brings no rewards: then there is no popup, just the pause, after
    // which the caller unlocks the window. The list is taken by value because the coroutine
    // outlives the call's arguments.
    if (!rewards.empty()) co_await Ask<CompGUIPopNewyearResult>({std::move(rewards), isSuccess, cloths.front()->color});
    co_await RealSeconds(pouchChangeDelay);
}
