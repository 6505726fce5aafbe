/*
 * Runs the window of an event pass in two modes: the season's pass, whose state lies in
 * responseInfo, and a pass with an id, whose state is read from the Store. Steps, Progress,
 * PassEntry and ProductOf hide that difference, so the drawing and claiming code works on one
 * shape. Set or SetMultiPass chooses the mode and has to come before Enter, which fixes _seasonEnd
 * and opens the first tab. After a successful request responseInfo is updated in the season's
 * mode, while the other mode reads the Store again; then the tab is redrawn.
 */
#include "client/ui/passes/CompGUIWindow_EventPass.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/events/SubTable_EventPass.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/events/SubTable_EventPassReward.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/CompScrollSlider.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/passes/PassSteps.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/Thanks.h"
#include "client/ui/views/PopAlarm.h"

COMPONENT(CompGUIWindow_EventPass);

namespace {

constexpr int64_t kLastHour = 3'600'000;  // milliseconds

const SubPlayerData_EventPass& Store() { return MyPlayerData().Get<SubPlayerData_EventPass>(); }

/// The last step that is reached.
int32_t CurrentStep(const EventPassProgress& progress) {
    const auto count = int32_t(progress.states[0].size());
    // A step counts as reached when it lies before the first closed one: FirstClosed 4 gives 3.
    // The clamp holds the result at 0 while nothing is open or the states are empty.
    return std::clamp(FirstClosed(progress.states[0]) - 1, 0, std::max(count - 1, 0));
}

// Open steps on a track that hasn't been bought don't count. The free track passes this test
// because Progress marks it as bought.
bool HasPrize(const EventPassProgress& progress) {
    for (size_t track = 0; track < PassStep::kTracks; ++track) {
        if (progress.isBought[track] && HasOpen(progress.states[track])) return true;
    }
    return false;
}

}  // namespace

// Where its state comes from

void CompGUIWindow_EventPass::Set(std::optional<ResPassEventInfo> response) {
    // The two setters clear each other's field, so a window that is used again can't mix the
    // response of the season's pass with the id of another one.
    responseInfo = std::move(response);
    multiPassId = 0;
    UpdatePassNotiIds();
}

void CompGUIWindow_EventPass::SetMultiPass(int64_t passId) {
    responseInfo.reset();
    multiPassId = passId;
    UpdatePassNotiIds();
}

std::vector<PassStep> CompGUIWindow_EventPass::Steps() const {
    std::vector<PassStep> steps;
    if (IsMultiMode()) {
        for (const auto* row : Store().GetRewardRows(multiPassId)) steps.push_back(row->Step());
    } else {
        for (const auto& row : Tables().Get<SubTable_EventPass>()) steps.push_back(row.Step());
    }
    return steps;
}

std::optional<EventPassProgress> CompGUIWindow_EventPass::Progress() const {
    // Both sources name their fields alike, so one generic lambda reads either. The free track is
    // entered as bought, which lets the loops over tracks treat it like the premium ones.
    const auto read = [](const auto& from) {
        return EventPassProgress{.states = {from.normalPass, from.premiumPass_1, from.premiumPass_2},
                                 .isBought = {true, from.isPremium_1, from.isPremium_2},
                                 .point = from.point,
                                 .quests = from.daily};
    };
    if (!IsMultiMode()) return responseInfo ? std::optional(read(*responseInfo)) : std::nullopt;
    const MultiEventPassDetailDto* detail = Store().GetPassDetail(multiPassId);
    return detail ? std::optional(read(*detail)) : std::nullopt;
}

// The entry is taken from the first source that has it: the detail, the listing, then the table
// row. A detail whose passInfo has no id above 0 is passed over. The season's pass has no entry,
// and callers take the empty result as that mode or as an unknown pass.
std::optional<MultiEventPassListItemDto> CompGUIWindow_EventPass::PassEntry() const {
    if (!IsMultiMode()) return std::nullopt;
    const MultiEventPassDetailDto* detail = Store().GetPassDetail(multiPassId);
    if (detail && detail->passInfo.id > 0) return detail->passInfo;
    if (const auto* listed = Store().GetPass(multiPassId)) return *listed;
    const auto* row = Store().GetPassTable(multiPassId);
    if (!row) return std::nullopt;
    return MultiEventPassListItemDto{row->id,
                                     row->group,
                                     row->missionType,
                                     row->startTime,
                                     row->endTime,
                                     row->product_id_pass1,
                                     row->product_id_pass2};
}

bool CompGUIWindow_EventPass::IsOwnWeek() const {
    return multiPassId == EventId::PassForNewUsers || multiPassId == EventId::PassForReturningUsers;
}

/// Those for newcomers and for who has come back end when he is none any more.
int64_t CompGUIWindow_EventPass::GetDisplayRemainEndTime() const {
    const auto entry = PassEntry();
    // Zero stands for no countdown: UpdateRemainTimeText hides the season block with it. The
    // season's pass ends up here as it has no entry.
    if (!entry) return 0;
    const auto& player = MyPlayerData().Get<SubPlayerData_GameInfo>();
    const bool isHis = (entry->id == EventId::PassForNewUsers && player.UserType() == UserType::New) ||
                       (entry->id == EventId::PassForReturningUsers && player.UserType() == UserType::Return);
    // The player's own end date counts when his type still fits the pass and the date is set;
    // otherwise the pass's endTime does. A newcomer whose date is 0 therefore sees endTime.
    return isHis && player.UserTypeEndDate() > 0 ? player.UserTypeEndDate() : entry->endTime;
}

// Index 0 is the first premium track and another index the second. The season's products are found
// by category, those of a pass with an id through its entry.
const SubTableItem_Product* CompGUIWindow_EventPass::ProductOf(int32_t premiumIndex) const {
    const auto& products = Tables().Get<SubTable_Product>();
    if (!IsMultiMode()) {
        return products.Get_ItemByCategory(premiumIndex == 0 ? eProductCategory::eventpass0
                                                             : eProductCategory::eventpass1);
    }
    const auto entry = PassEntry();
    return entry ? products.Get_Item(premiumIndex == 0 ? entry->productIdPass1 : entry->productIdPass2) : nullptr;
}

// What is shown

void CompGUIWindow_EventPass::UpdatePassNotiIds() const {
    using namespace NotiInfoId;
    const auto point = [](const Ref<JNoti>& noti, std::string id) {
        if (!noti) return;
        noti->SetNotiId(std::move(id));
        noti->Check();
    };
    point(rewardRedDotNoti, IsMultiMode() ? GetMultiEventPassReward(multiPassId) : GetEventPassReward());
    point(missionReDdotNoti, IsMultiMode() ? GetMultiEventPassMission(multiPassId) : GetEventPassDaily());
}

void CompGUIWindow_EventPass::Enter(bool) {
    UpdatePassNotiIds();
    const auto* row = IsMultiMode() ? Store().GetPassTable(multiPassId) : nullptr;
    passNameText->text = Text(row ? row->passName : StringId::Str_UI_PassSeason_Title);
    ShowLastDay();
    const DataEventItem* event = EventUIUtil::GetOpenEvent(EventItemType::PASS);
    // An end of 0 means that none is known, and HasEnded then stays false. The displayed end is
    // normalized because the comparisons with it are made in Unix milliseconds.
    _seasonEnd = IsMultiMode() ? EventUIUtil::NormalizeUnixMs(GetDisplayRemainEndTime())
                 : event       ? event->endTime.UnixMilliseconds()
                               : 0;
    LeaveAtSeasonEnd(*this, _seasonEnd,
                     IsOwnWeek() ? StringId::Str_Pop_EventList_EndEvent : StringId::Str_UI_DragonPass_RefreshTime);
    StartRoutine(EverySecond([this] { UpdateRemainTimeText(); }));
    tabGroup->Select_Tab(0);
}

bool CompGUIWindow_EventPass::HasEnded() const { return _seasonEnd > 0 && EventUIUtil::GetNowUnixMs() >= _seasonEnd; }

void CompGUIWindow_EventPass::BeginDay() {
    if (!HasEnded()) StartRoutine(CR_BeginDay());
}

Routine CompGUIWindow_EventPass::CR_BeginDay() {
    if (IsMultiMode()) {
        // The answer isn't read here beyond its success: SelectTab fetches the state from the
        // Store again through Progress.
        if (!co_await Ask<PacketEnum::MultiEventPassInfo>({.passId = multiPassId})) co_return;
    } else {
        const DataEventItem* event = EventUIUtil::GetOpenEvent(EventItemType::PASS);
        if (!event) co_return;
        const auto answer = co_await Ask<PacketEnum::EventPassInfo>({.eventId = event->eventId});
        if (!answer) co_return;
        responseInfo = *answer;
    }
    SelectTab(currentTab);
}

/// The season's pass counts no hours down. Whoever buys it still has to know how long it lasts.
void CompGUIWindow_EventPass::ShowLastDay() const {
    const DataEventItem* event = IsMultiMode() ? nullptr : EventUIUtil::GetOpenEvent(EventItemType::PASS);
    Show(lastDay, event);
    if (!event) return;
    const DateTime end = event->endTime;
    const std::string day = Text(StringId::Str_Word_Time_YMD, end.Year(), end.Month(), end.Day());
    lastDayText->text = Text(StringId::Str_UI_PassSeason_DTM) + " " + day;
}

void CompGUIWindow_EventPass::SelectTab(int32_t index) {
    currentTab = index;
    ShowOnly(tabRoots, index);
    if (index != 0) return InitMission();
    InitPass();
    ShowCurrentStep();
}

void CompGUIWindow_EventPass::ShowCurrentStep() const {
    if (const auto progress = Progress())
        passCentering->ImmediateMoveToTarget(passElementGroup->GetItemPos(CurrentStep(*progress)));
}

void CompGUIWindow_EventPass::InitPass() {
    std::vector<PassStep> steps = Steps();
    const auto progress = Progress();
    Show(finalPassReward, !steps.empty() && progress);
    if (!steps.empty() && progress) {
        // The last step is shown on its own, so it is set before pop_back takes it out of the
        // list. Its index is the old size minus 1: 9 for ten steps.
        finalPassReward->Set(steps.back(), int32_t(steps.size()) - 1, *progress);
        steps.pop_back();
        Fill(passElementGroup, std::move(steps),
             [shown = *progress](CompGUIEventPassItem& item, const PassStep& row, int32_t step) {
                 item.Set(row, step, shown);
             });
    }
    UpdatePassInfo();
}

void CompGUIWindow_EventPass::InitMission() {
    const auto entry = PassEntry();
    // A pass with an entry names its own kind of missions; the season's pass, and a pass that
    // nothing is known of, show the EventDaily ones.
    const auto kind = entry ? ePassMissionType(entry->missionType) : ePassMissionType::EventDaily;
    const auto progress = Progress();
    Fill(missionElementGroup,
         Tables().Get<SubTable_DragonPassMission>().FindAll(&SubTableItem_DragonPassMission::type, kind),
         [quests = progress ? progress->quests : std::vector<QuestInfo>()](CompGUIEventMissionItem& item,
                                                                           const SubTableItem_DragonPassMission* row) {
             const auto quest = std::ranges::find(quests, row->id, &QuestInfo::qid);
             item.Set(*row, quest != quests.end() ? &*quest : nullptr);
         });
    UpdatePassInfo();
}

// The gauge runs from the requirePoint of the step before the current one to that of the current
// one. With five steps at 100, 200, 300, 400 and 500, FirstClosed 2 and 150 points, current is 1,
// low 100, high 200 and the gauge (150 - 100) / 100 = 0.5; the labels read 2 and 3. For the first
// step low is 0.
void CompGUIWindow_EventPass::UpdatePassInfo() {
    const std::vector<PassStep> steps = Steps();
    const EventPassProgress progress = Progress().value_or(EventPassProgress());
    const auto count = int32_t(steps.size());
    const int32_t current = std::min(CurrentStep(progress), std::max(count - 1, 0));
    const int64_t low = current > 0 ? steps[size_t(current) - 1].requirePoint : 0;
    const int64_t high = count > 0 ? steps[size_t(current)].requirePoint : 0;
    // Held one short of the last step, so that the labels end at 4 and 5 for five open steps
    // instead of 5 and 5. With one step both read 1, without steps both read 0.
    const int32_t shown = std::max(std::min(current, count - 2), 0);
    currentPassPointText->text = FormatValue(progress.point, "n0");
    goalPassPointText->text = FormatValue(high, "n0");
    currentPassIdxText->text = FormatValue(std::min(shown + 1, count));
    nextPassIdxText->text = FormatValue(std::min(shown + 2, count));
    if (goalPassIdxText) goalPassIdxText->text = FormatValue(count);
    Show(allReached, count > 0 && FirstClosed(progress.states[0]) >= count);
    // Equal or falling limits count as full, which avoids a division by zero; a pass without steps
    // shows an empty gauge.
    passGauge->Set(count == 0   ? 0
                   : low < high ? std::clamp(float(progress.point - low) / float(high - low), 0.f, 1.f)
                                : 1);
    ShowNextOpening(steps, progress);
    UpdateRemainTimeText();
    UpdatePremiumPriceTexts(progress);
}

void CompGUIWindow_EventPass::ShowNextOpening(const std::vector<PassStep>& steps,
                                              const EventPassProgress& progress) const {
    const int32_t next = FirstClosed(progress.states[0]);
    // Offered on the steps tab alone, and while a closed step exists in both the states and the
    // table. The text counts from 1: index 4 with its cost is announced as step 5.
    const bool isForSale = currentTab == 0 && next < std::ssize(progress.states[0]) && next < std::ssize(steps);
    Show(nextOpeningText, isForSale);
    if (!isForSale) return;
    nextOpeningText->text = Text(StringId::Str_Caption_OpenStepForGems, next + 1, steps[size_t(next)].cost);
}

void CompGUIWindow_EventPass::UpdateRemainTimeText() const {
    if (!remainTimeText) return;
    const int64_t end = GetDisplayRemainEndTime();
    Show(season, end > 0);
    remainTimeText->text = EventUIUtil::FormatRemainTimeMsUtcNoSettlement(end);
}

void CompGUIWindow_EventPass::UpdatePremiumPriceTexts(const EventPassProgress& progress) const {
    for (size_t i = 0; i < premiumPriceTexts.size(); ++i) {
        const auto* product = ProductOf(int32_t(i));
        // Price text 0 belongs to track 1, as track 0 is the free one. A product that isn't found
        // leaves the text empty.
        premiumPriceTexts[i]->text = progress.isBought.at(i + 1) ? Text(StringId::Str_Word_BuyComplete)
                                     : product                   ? QVIap::GetPriceText(product)
                                                                 : "";
    }
}

void CompGUIWindow_EventPass::ShowUnlocked() const {
    const auto progress = Progress();
    if (!progress) return;
    const int32_t step = CurrentStep(*progress);
    for (const auto& item : Object().GetComponentsInChildren<CompGUIEventPassItem>()) {
        if (item->Step() == step) item->ShowUnLockFX();
    }
}

// The steps

void CompGUIWindow_EventPass::OnClickPassItem(int32_t type, int32_t step) {
    const auto progress = Progress();
    if (!progress || step < 0 || step >= std::ssize(progress->states[0])) return;
    // Types count the tracks from 1: type 1 is the free track 0, type 3 the second premium track.
    const auto track = size_t(type - 1);
    if (!progress->isBought.at(track)) return PassToast(StringId::Str_DragonPass_CantGetReward);
    const auto& states = progress->states[track];
    const PassState state = StateAt(states, step);
    // UNLOCK is a prize that waits and LOCK a step that is still closed; a click in another state
    // does nothing.
    if (state == PassState::UNLOCK) StartRoutine(RequestRewardPassItem(type, step));
    if (state != PassState::LOCK) return;
    // Steps open in order. A closed step before this one means that the next opening wouldn't be
    // this one.
    if (step > 0 && StateAt(states, step - 1) == PassState::LOCK) {
        return PassToast(StringId::Str_ToastMsg_NeedGetPreviousStepReward);
    }
    StartRoutine(RequestUnLockPassItem(step));
}

bool CompGUIWindow_EventPass::IsSentByPost(int32_t type, int32_t step) const {
    const EventPassProgress progress = Progress().value_or(EventPassProgress());
    for (size_t track = 0; track < PassStep::kTracks; ++track) {
        // A claim for everything skips the tracks that aren't bought; a claim of one type looks at
        // its own track, so type 2 checks track 1.
        if (type == kAllOfPass ? !progress.isBought[track] : type != int32_t(track) + 1) continue;
        std::vector<ItemInfo> rewards;
        for (const PassStep& row : Steps()) rewards.push_back(row.prizes[track]);
        if (BringsPost(progress.states[track], rewards, type == kAllOfPass ? kAllOfPass : step)) return true;
    }
    return false;
}

Routine CompGUIWindow_EventPass::RequestRewardPassItem(int32_t type, int32_t step) {
    const bool isInPost = IsSentByPost(type, step);
    if (IsMultiMode()) {
        if (!co_await Ask<PacketEnum::MultiEventPassReward>({.passId = multiPassId, .idx = step, .type = type}))
            co_return;
    } else {
        if (!co_await Ask<PacketEnum::DragonPassEventReward>({.idx = step, .type = type})) co_return;
        // The window may have been given another pass during the wait, which clears responseInfo.
        if (!responseInfo) co_return;
        std::vector<int32_t>* const tracks[] = {&responseInfo->normalPass, &responseInfo->premiumPass_1,
                                                &responseInfo->premiumPass_2};
        const auto bought = Progress()->isBought;
        for (int32_t track = 0; track < std::ssize(tracks); ++track) {
            // A claim for everything marks the bought tracks, so unbought ones keep their waiting
            // prizes for a later purchase; a single claim marks one step of one track.
            if (type == kAllOfPass && bought[size_t(track)]) TakeAll(*tracks[track]);
            if (type == track + 1) Take(*tracks[track], step);
        }
    }
    GiveThanks(Text(StringId::Str_Common_SendReward), isInPost, 5);
    InitPass();
}

/// The server opens the next step, which is this one.
Routine CompGUIWindow_EventPass::RequestUnLockPassItem(int32_t step) {
    const std::vector<PassStep> steps = Steps();
    if (step >= std::ssize(steps)) co_return;
    const PassStep& row = steps[size_t(step)];
    // The unlock request below carries no step, so OnClickPassItem has to let through just the
    // first closed one; the price shown here would otherwise belong to a different step.
    if (!co_await Ask<PopBuyWithAsset>(OpeningOf(step, row.costType, row.cost))) co_return;
    if (IsMultiMode()) {
        if (!co_await Ask<PacketEnum::MultiEventPassUnlock>({.passId = multiPassId})) co_return;
    } else {
        const auto answer = co_await Ask<PacketEnum::DragonPassEventUnLock>();
        if (!answer) co_return;
        TakeAnswer(*answer);
    }
    InitPass();
    ShowCurrentStep();     // or the next lock might lie beyond the edge
    co_await NextFrame();  // when the steps lie there
    ShowUnlocked();
}

// The missions

Routine CompGUIWindow_EventPass::OnClickMissionReceiveItem(Ref<CompGUIEventMissionItem> mission) {
    const int32_t id = mission->MissionId();
    const auto progress = Progress();
    if (!progress) co_return;
    const auto quest = std::ranges::find(progress->quests, id, &QuestInfo::qid);
    // A mission without a record is ignored in the season's pass. With an id the request still
    // goes out, and the type is taken from the table row.
    if (quest == progress->quests.end() && !IsMultiMode()) co_return;
    const auto* row = Tables().Get<SubTable_DragonPassMission>().Get_Item(id);
    co_await ReceiveMissions(id, quest != progress->quests.end() ? quest->questType : int32_t(row->type));
}

Routine CompGUIWindow_EventPass::ReceiveMissions(int32_t qid, int32_t type) {
    if (IsMultiMode()) {
        if (!co_await Ask<PacketEnum::MultiEventPassMissionReward>({.passId = multiPassId, .qid = qid, .type = type}))
            co_return;
    } else {
        const auto answer = co_await Ask<PacketEnum::DragonPassEventMissionReward>({.qid = qid, .type = type});
        if (!answer) co_return;
        TakeAnswer(*answer);
    }
    InitMission();
    PassToast(StringId::Str_Common_SendReward);
}

void CompGUIWindow_EventPass::TakeAnswer(const ResEventQuestInfo& answer) {
    if (!responseInfo) return;
    responseInfo->point = answer.point;
    responseInfo->normalPass = answer.normalPass;
    responseInfo->premiumPass_1 = answer.premiumPass_1;
    responseInfo->premiumPass_2 = answer.premiumPass_2;
    // Quests are matched by qid and replaced whole. One that isn't in the daily list yet is
    // dropped, so the list neither grows nor changes its order.
    for (const QuestInfo& sent : answer.questInfo) {
        const auto known = std::ranges::find(responseInfo->daily, sent.qid, &QuestInfo::qid);
        if (known != responseInfo->daily.end()) *known = sent;
    }
}

// What counts as waiting depends on the tab: an open prize on a bought track, or a Completed
// mission. The step 0 in the joint claim is a filler, which IsSentByPost ignores for kAllOfPass.
void CompGUIWindow_EventPass::OnClickReceiveAll() {
    const auto progress = Progress();
    constexpr auto kCompleted = int32_t(eRewardStateType::Completed);
    if (currentTab == 0 && progress && HasPrize(*progress)) {
        StartRoutine(RequestRewardPassItem(kAllOfPass, 0));
    } else if (currentTab != 0 && progress &&
               std::ranges::count(progress->quests, kCompleted, &QuestInfo::rewardStatus) > 0) {
        StartRoutine(ReceiveMissions(0, kAllOfPass));
    } else {
        PassToast(StringId::Str_DragonPass_NotExistReward);
    }
}

// The premium tracks

/// It is sold to its end. In the last hour he first hears how near that is.
Routine CompGUIWindow_EventPass::OnClickPremiumBuy(int32_t premiumIndex) {
    const auto progress = Progress();
    // premiumIndex counts the premium tracks from 0, and isBought counts the free one too, hence
    // the + 1.
    if (HasEnded() || !ProductOf(premiumIndex) || (progress && progress->isBought.at(size_t(premiumIndex) + 1)))
        co_return;
    if (_seasonEnd > 0 && _seasonEnd - EventUIUtil::GetNowUnixMs() <= kLastHour) {
        const std::string question = Text(StringId::Str_UI_Shop_PopupUnlockPassWarning0Msg,
                                          EventUIUtil::FormatRemainTimeMsUtcNoSettlement(_seasonEnd));
        if (!co_await Ask<PopAlarm>({.contentText = question})) co_return;
    }
    // Both checks are repeated because the question may have stood open past the season's end, and
    // the product is looked up again with them.
    const auto* product = ProductOf(premiumIndex);
    if (HasEnded() || !product) co_return;
    QVIap::PuchaseProduct(*product, {this, [this, premiumIndex] { StartRoutine(OnBought(premiumIndex)); }}, {},
                          premiumIndex == 1);
}

Routine CompGUIWindow_EventPass::OnBought(int32_t premiumIndex) {
    if (HasEnded()) {
        // The store has taken longer than the season. Its prizes come by post.
    } else if (IsMultiMode()) {
        // This window doesn't write the Store itself, so the pass is asked for anew before
        // InitPass reads it; if that fails, neither the redraw nor the thanks follow.
        if (!co_await Ask<PacketEnum::MultiEventPassInfo>({.passId = multiPassId})) co_return;
    } else {
        if (!responseInfo) co_return;
        (premiumIndex == 0 ? responseInfo->isPremium_1 : responseInfo->isPremium_2) = true;
    }
    InitPass();
    GiveThanks(Text(StringId::Str_DragonPass_OnPremiumPass), true, 3);  // for the gems that came with it
}
