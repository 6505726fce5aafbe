/*
 * Runs the window of the season's pass around one copy of its state, _passInfo. SetData stores
 * what the server sent and redraws the steps and the points; Refresh switches between the steps
 * and the missions and sets the time. Claims, unlocks and mission rewards follow one path: check,
 * ask the server, and on success change _passInfo and redraw, so a refused request leaves the
 * window as it was. The drawing methods read _passInfo afresh, which is why it must be updated
 * before they are called.
 */
#include "client/ui/passes/CompGUIWindow_DragonPass.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/events/SubTable_DragonPass.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/net/PacketEnum.h"
#include "client/net/ServerTime.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/CompScrollSlider.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/passes/DragonPassItems.h"
#include "client/ui/passes/PassSteps.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/Thanks.h"
#include "client/ui/views/PopAlarm.h"

COMPONENT(CompGUIWindow_DragonPass);

namespace {

constexpr int32_t kFirstHourOfDay = 8;  // UTC

DateTime Now() { return JTimer::Instance()->Get_UTCNow(); }

/// The next moment at which days turn, so many days from today.
TimeSpan UntilDayTurns(int32_t daysAhead) { return Now().Date().AddDays(daysAhead).AddHours(kFirstHourOfDay) - Now(); }

// Weeks turn on Sunday at kFirstHourOfDay. On a Wednesday sinceSunday is 3, so the turn lies 4
// days ahead; on a Sunday before that hour it is still today, and from that hour on it is 7 days
// away.
TimeSpan UntilWeekTurns() {
    const int32_t sinceSunday = int32_t(Now().Weekday());
    if (sinceSunday == 0 && Now().Hour() < kFirstHourOfDay) return UntilDayTurns(0);
    return UntilDayTurns(7 - sinceSunday);
}

// The share of the way from low to high, held between 0 and 1: 100, 300 and 150 give 0.25. An
// empty or reversed range counts as full, which also avoids a division by zero.
float Between(float low, float high, float value) {
    return low < high ? std::clamp((value - low) / (high - low), 0.f, 1.f) : 1;
}

}  // namespace

// The window

void CompGUIWindow_DragonPass::Enter(bool) {
    Hide(ThemaItemToolTip);
    // OnSelectTab refreshes only when the tab differs from the last one. None differs from the
    // three real tabs, so opening the window on Reward again still counts as a change.
    tabType = None;
    tapGroup->Select_Tab(Reward);
    LeaveAtSeasonEnd(*this, _passInfo.remainTime, StringId::Str_UI_DragonPass_RefreshTime);
}

void CompGUIWindow_DragonPass::SetData(const ResDragonPassInfo& passes, bool) {
    _passInfo = passes;
    RefreshAllPass();
    SetUI();
}

Routine CompGUIWindow_DragonPass::CR_BeginDay() {
    const auto passes = co_await Ask<PacketEnum::DragonPassInfo>();
    if (!passes) co_return;
    SetData(*passes, true);
    // SetData draws the steps and points but neither the missions nor the time left, so the open
    // tab is refreshed as well.
    Refresh();
}

void CompGUIWindow_DragonPass::ShowIncome() {
    RefreshAllPass();
    if (tabType != Reward) RefreshAllMission();
}

auto CompGUIWindow_DragonPass::StepRows() const -> Steps {
    return Tables().Get<SubTable_DragonPass>().FindAll(&SubTableItem_DragonPass::group, _passInfo.group);
}

const SubTableItem_Product* CompGUIWindow_DragonPass::Product() const {
    return Tables().Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::dragonpass, _passInfo.group);
}

void CompGUIWindow_DragonPass::ToggleToolTip() const { Show(ThemaItemToolTip, !ThemaItemToolTip->IsActive()); }

void CompGUIWindow_DragonPass::OnSelectTab(int32_t index) {
    Hide(ThemaItemToolTip);
    if (std::exchange(tabType, index) != index) Refresh();
}

void CompGUIWindow_DragonPass::Refresh() {
    Show(objPassContent, tabType == Reward);
    Show(objQuestContent, tabType != Reward);
    Show(finalRewardTitle, tabType == Reward);
    Show(missionsTitle, tabType != Reward);
    RefreshTimeText();
    if (tabType != Reward) return questContentScroll->ResetPosition(), RefreshAllMission();
    ShowCurrentStep();
}

void CompGUIWindow_DragonPass::ShowCurrentStep() const {
    // The last step isn't in the scroll list, so the highest position there is the number of steps
    // minus 2. With 10 steps, a FirstClosed of 9 or 10 is held at 8; with one step or none, the
    // inner max keeps the range valid for clamp.
    const int32_t reached =
        std::clamp(FirstClosed(_passInfo.normalPass), 0, std::max(0, int32_t(StepRows().size()) - 2));
    passCentering->ImmediateMoveToTarget(scrollPassItem->GetItemPos(reached));
}

/// At the hour itself a whole day is left, and the text has no place for it.
void CompGUIWindow_DragonPass::RefreshTimeText() const {
    TimeSpan left = FromServerTime(_passInfo.remainTime) - Now();
    // Before the hour the day turns today, after it tomorrow: at 06:30 UTC 1 hour and 30 minutes
    // are left, at 09:00 23 hours.
    if (tabType == Daily) left = UntilDayTurns(Now().Hour() < kFirstHourOfDay ? 0 : 1);
    if (tabType == Weekly) left = UntilWeekTurns();
    left = std::max(left, TimeSpan());
    timeText->text = Text(StringId::Str_UI_DragonPass_ResetTime, tabType == Daily ? 0 : int32_t(left.TotalDays()),
                          left.Hours(), left.Minutes());
}

// The steps

/// The last one stands apart. The price hangs before the first that is closed.
void CompGUIWindow_DragonPass::RefreshAllPass() {
    Steps steps = StepRows();
    if (steps.empty()) return;
    const SubTableItem_DragonPass* last = steps.back();
    const auto index = int32_t(steps.size()) - 1;
    steps.pop_back();
    Fill(scrollPassItem, std::move(steps),
         [this](DragonPassItem& item, const SubTableItem_DragonPass* row, int32_t step) {
             // The flag goes to the step just before the first closed one: when FirstClosed gives
             // 4, the item of step 3 gets it.
             item.SetData(*row, step, _passInfo, FirstClosed(_passInfo.normalPass) == step + 1);
         });
    finalReward->SetData(*last, index, _passInfo, false);
}

void CompGUIWindow_DragonPass::SetUI() {
    const Steps steps = StepRows();
    if (!steps.empty()) SetFinalRewardPreview(*steps.back());
    ShowPoints(steps);
    Show(objPremiumBlock, !_passInfo.isPremium);
    costText->text = _passInfo.isPremium ? Text(StringId::Str_Word_BuyComplete) : QVIap::GetPriceText(Product());
}

// The goal is the requirePoint of the last open step, and pointSlider runs from that of the step
// before it. Take five steps with 100, 200, 300, 400 and 500, FirstClosed 2 and 150 points:
// progress is 2, the goal 200, pointSlider 0.5, progressSlider 2 / 4 = 0.5, and the labels read 2
// and 3. finalItemSlider covers the stretch between 300 and 400 and so stays at 0.
void CompGUIWindow_DragonPass::ShowPoints(const Steps& steps) {
    const auto count = int32_t(steps.size());
    const int32_t progress = std::min(FirstClosed(_passInfo.normalPass), std::max(count - 1, 0));
    const auto pointsOf = [&](int32_t step) {
        return step >= 0 && step < count ? float(steps[size_t(step)]->requirePoint) : 0;
    };
    const auto points = float(_passInfo.point);
    const float goal = pointsOf(std::max(progress - 1, 0));
    progressSlider->Set(count > 1 ? float(progress) / float(count - 1) : 0);
    pointSlider->Set(Between(pointsOf(progress - 2), goal, points));
    pointText->text = FormatValue(_passInfo.point, "N0");
    currPointText->text = FormatValue(int32_t(goal), "N0");
    // These numbers count from 1 and stop one short of the end, so with five open steps they read
    // 4 and 5. A single step gives 1 and 1, an empty pass 0 and 0.
    const int32_t current = std::min(std::max(progress, 1), std::max(count - 1, 1));
    currIdxText->text = FormatValue(count > 0 ? current : 0);
    nextIdxText->text = FormatValue(count > 1 ? current + 1 : count);
    // FirstClosed is asked again because progress is capped at count - 1 and can't tell that the
    // last step is open.
    Show(allReached, count > 0 && FirstClosed(_passInfo.normalPass) >= count);
    finalItemSlider->Set(count > 2 ? Between(pointsOf(count - 3), pointsOf(count - 2), points) : 0);
}

void CompGUIWindow_DragonPass::SetFinalRewardPreview(const SubTableItem_DragonPass& last) {
    const auto* prize = ItemInfo{last.premiumReward}.GetSubTableItem();
    if (!prize) return;
    const auto* line = prize->type == eItemType::Dragon ? prize->GetTable<SubTableItem_EvolutionSet>() : nullptr;
    const bool isDragon = line && !line->CharItem_List.empty();
    Show(finalRewardPrefab, isDragon);
    if (isDragon)
        finalRewardPrefab->Init(line->CharItem_List.back()->HighModelResourcePath(), {}, Vector3::kOne, "idle");
    for (const auto& picture : {finalRewardBackImg, finalRewardFrontImg}) {
        Show(picture, !isDragon);
        if (!isDragon) picture->ShowNamed(JResources::LoadTexture(prize->icon, Object()));
    }
    finalRewardTitle->text =
        Text(isDragon ? StringId::Str_UI_DragonPass_Theme_dragon : StringId::Str_UI_DragonPass_Theme);
    textThemaToolTip->text =
        Text(isDragon ? StringId::Str_UI_DragonPass_ToolTip_dragon : StringId::Str_UI_DragonPass_ToolTip_egg);
    finalRewardText->text = Text(prize->name);
}

// The rewards are listed in step order, so a step's index fits both these lists and the pass
// states. Premium rewards count only once the premium track is bought; a claim for one track
// ignores the other, and kAllOfPass looks at both.
bool CompGUIWindow_DragonPass::IsSentByPost(int32_t index, int32_t kind) const {
    std::vector<ItemInfo> normal, premium;
    for (const SubTableItem_DragonPass* row : StepRows()) {
        normal.push_back({row->normalReward});
        premium.push_back({row->premiumReward});
    }
    const int32_t step = kind == kAllOfPass ? kAllOfPass : index;
    return (kind != DragonPassItem::kPremium && BringsPost(_passInfo.normalPass, normal, step)) ||
           (kind != DragonPassItem::kNormal && _passInfo.isPremium && BringsPost(_passInfo.premiumPass, premium, step));
}

Routine CompGUIWindow_DragonPass::ReceiveRewardItem(int32_t index, int32_t kind) {
    if (kind == DragonPassItem::kUnlock) co_return co_await UnlockStep(index);
    // Asked before the claim, since BringsPost reads the pass states and Take changes them below.
    const bool isInPost = IsSentByPost(index, kind);
    if (!co_await Ask<PacketEnum::DragonPassReward>({.idx = index, .type = kind})) co_return;
    Take(kind == DragonPassItem::kPremium ? _passInfo.premiumPass : _passInfo.normalPass, index);
    RefreshAllPass();
    GiveThanks(Text(StringId::Str_Common_SendReward), isInPost, 3);
}

/// Each step costs what the first one does.
Routine CompGUIWindow_DragonPass::UnlockStep(int32_t index) {
    const Steps steps = StepRows();
    const std::string asset(steps.front()->costType);
    const BigInt price = steps.front()->cost;
    if (!co_await Ask<PopBuyWithAsset>(OpeningOf(index, asset, price))) co_return;
    // The balance is looked at after he has agreed, so that a purchase he can't pay ends with a
    // message and no request goes out.
    if (MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(asset)->Count() < price) {
        JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, asset);
        co_return;
    }
    const auto answer = co_await Ask<PacketEnum::DragonPassUnLock>();
    if (!answer) co_return;
    // The request names no step, so the states come from the answer instead of being worked out
    // here.
    _passInfo.normalPass = answer->normalPass;
    _passInfo.premiumPass = answer->premiumPass;
    _passInfo.point = answer->point;
    RefreshAllPass();
    ShowCurrentStep();  // or the next lock might lie beyond the edge
    ShowPoints(StepRows());
    co_await NextFrame();  // when the steps lie there
    for (const auto& item : scrollPassItem->Object().GetComponentsInChildren<DragonPassItem>()) {
        if (item->Index() == index) item->ShowUnlock();
    }
    if (finalReward->Index() == index) finalReward->ShowUnlock();
}

// The missions

/// Those whose prize waits come first, and those that are done with last.
void CompGUIWindow_DragonPass::RefreshAllMission() {
    const auto kind = tabType == Weekly ? ePassMissionType::Weekly : ePassMissionType::Daily;
    auto rows = Tables().Get<SubTable_DragonPassMission>().FindAll(&SubTableItem_DragonPassMission::type, kind);
    const auto questOf = [this](const SubTableItem_DragonPassMission* row) -> const QuestInfo* {
        const auto quest = std::ranges::find(Quests(), row->id, &QuestInfo::qid);
        return quest != Quests().end() ? &*quest : nullptr;
    };
    // The key is the status and then the id, with Completed moved to -1. A row without a quest
    // counts as 0: if 2 is Completed and 1 and 3 have no quest yet, the order is 2, 1, 3.
    std::ranges::sort(rows, {}, [&](const SubTableItem_DragonPassMission* row) {
        const QuestInfo* quest = questOf(row);
        const int32_t status = quest ? quest->rewardStatus : 0;
        return std::pair(status == int32_t(eRewardStateType::Completed) ? -1 : status, row->id);
    });
    // The lambda looks the quest up by id when an item is filled and holds no pointer into the
    // quest list, which SetData replaces.
    Fill(questContentScroll, std::move(rows),
         [questOf](DragonPassMissionItem& item, const SubTableItem_DragonPassMission* row) {
             item.SetData(*row, questOf(row));
         });
}

void CompGUIWindow_DragonPass::TakeAnswer(const ResQuestInfo& answer) {
    _passInfo.point = answer.point;
    _passInfo.normalPass = answer.normalPass;
    _passInfo.premiumPass = answer.premiumPass;
    // A copy goes in because SetData assigns its argument to _passInfo. The mission lists travel
    // with it unchanged, so callers mark the quests as received beforehand.
    SetData(ResDragonPassInfo(_passInfo), false);
    RefreshAllMission();
    PassToast(StringId::Str_Common_SendReward);
}

Routine CompGUIWindow_DragonPass::ReceiveMissionReward(Ref<DragonPassMissionItem> mission) {
    const int32_t id = mission->MissionId();
    const auto answer = co_await Ask<PacketEnum::DragonPassMissionReward>({.qid = id, .type = tabType});
    if (!answer) co_return;
    for (QuestInfo& quest : Quests()) {
        if (quest.qid == id) quest.rewardStatus = int32_t(eRewardStateType::Received);
    }
    TakeAnswer(*answer);
}

Routine CompGUIWindow_DragonPass::OnClickReceive() {
    if (tabType != Reward) co_return co_await ReceiveAllMissions();
    if (!HasOpen(_passInfo.normalPass) && !(_passInfo.isPremium && HasOpen(_passInfo.premiumPass))) {
        co_return PassToast(StringId::Str_DragonPass_NotExistReward);
    }
    const bool isInPost = IsSentByPost(0, kAllOfPass);
    if (!co_await Ask<PacketEnum::DragonPassReward>({.type = kAllOfPass})) co_return;
    TakeAll(_passInfo.normalPass);
    if (_passInfo.isPremium) TakeAll(_passInfo.premiumPass);
    RefreshAllPass();
    GiveThanks(Text(StringId::Str_Common_SendReward), isInPost, 3);
}

Routine CompGUIWindow_DragonPass::ReceiveAllMissions() {
    constexpr auto kCompleted = int32_t(eRewardStateType::Completed);
    // Quests() follows tabType, so completed missions of the other tab don't count here.
    if (std::ranges::count(Quests(), kCompleted, &QuestInfo::rewardStatus) == 0) {
        co_return PassToast(StringId::Str_DragonPass_NotExistReward);
    }
    const auto answer = co_await Ask<PacketEnum::DragonPassMissionRewardAll>({.type = tabType});
    if (!answer) co_return;
    for (QuestInfo& quest : Quests()) {
        if (quest.rewardStatus == kCompleted) quest.rewardStatus = int32_t(eRewardStateType::Received);
    }
    TakeAnswer(*answer);
}

// The premium track

void CompGUIWindow_DragonPass::OnClickBuyPass() {
    if (_passInfo.isPremium) return PassToast(StringId::Str_ToastMsg_AlreayBuyProduct);
    if (FromServerTime(_passInfo.remainTime) - Now() <= TimeSpan::FromHours(1)) {
        PopAlarm::Tell(Text(StringId::Str_UI_DragonPass_CannotBuy));
        return;
    }
    if (JGameServer::Instance()->IsWait() || !Product()) return;
    QVIap::PuchaseProduct(*Product(), {this, &CompGUIWindow_DragonPass::OnBought}, {}, false);
}

void CompGUIWindow_DragonPass::OnBought() {
    // The purchase is noted here without asking the server for the pass again. SetUI reads this
    // flag for the price and the premium block, and the steps get it through _passInfo.
    _passInfo.isPremium = true;
    RefreshAllPass();
    SetUI();
    GiveThanks(Text(StringId::Str_DragonPass_OnPremiumPass), true, 3);  // for the gems that came with it
}
