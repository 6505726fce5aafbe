/*
 * Shows a payment event with its ranking, the player's own line, the reward steps and the time
 * left, all read from the player's payment data. Open listens to that data's OnChanged, which
 * leads to RefreshUI, and this fills every part anew. A reward row works out in SetData whether it
 * can be taken; OnClickRewardReceive relies on that, asks the server and refreshes. The clocks go
 * on through ShowTimes once a second without touching the lists.
 */
#include "client/ui/events/CompGUIPopPayEvent.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/data/player/events/SubPlayerData_AccumPaymentInfo.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/events/SubTable_PayEventStep.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/ui/events/EventRankRow.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/OwnLine.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIPayEventRewardItem);
COMPONENT(CompGUIPopPayEvent);

namespace {

// Ranks up to this one are left out of the scrolling list. It must equal the number of
// rankingItems: with two rows rank 3 would appear nowhere, with four rank 4 would appear twice.
constexpr int32_t kFixedRanks = 3;

const SubPlayerData_AccumPaymentInfo& Payments() { return MyPlayerData().Get<SubPlayerData_AccumPaymentInfo>(); }

// The running season comes first, then the last reward info. Negative numbers are raised to 0, so
// the steps are compared with a usable progress even when neither exists.
AccumPaymentRewardDto PresentProgress() {
    AccumPaymentRewardDto progress;
    if (const auto* info = Payments().EventInfo()) {
        progress = {info->eventId, info->seasonId, info->point, info->rewardedStep};
    } else if (const auto* last = Payments().LastRewardInfo()) {
        progress = *last;
    }
    progress.point = std::max(progress.point, 0);
    progress.rewardedStep = std::max(progress.rewardedStep, 0);
    return progress;
}

void ShowRank(CompGUIPayEventRankingItem& row, const RankerInfoDto& ranker) {
    const auto* info = Payments().EventInfo();
    row.SetData(ranker, info ? info->GetProfile(ranker.uid) : nullptr, Payments().GetRankRewards(ranker.rank));
}

}  // namespace

// A step

void CompGUIPayEventRewardItem::SetData(const SubTableItem_PayEventStep& step, const AccumPaymentRewardDto& progress,
                                        int32_t nextNeedPoint) {
    // The bar runs from this step's need to the next one's: with needs of 100 and 300, 150 points
    // fill (150 - 100) / 200 = 0.25. The last step is given its own need as the next, so high
    // equals low; the division is avoided and the bar hidden.
    const int32_t low = std::max(step.needPoint, 0), high = std::max(nextNeedPoint, low);
    // rewardedStep is the highest step taken, so a step with a lower id counts as taken as well.
    // Ids therefore have to grow with the needed points.
    const bool isReached = progress.point >= step.needPoint, isTaken = progress.rewardedStep >= step.id;
    _isAvailable = isReached && !isTaken;
    imgFilled->fill = high > low ? std::clamp(float(progress.point - low) / float(high - low), 0.f, 1.f)
                                 : float(progress.point >= low);
    Show(progress_obj, high > low);
    if (stepText) stepText->text = FormatValue(step.id, "N0");
    needPointText->text = FormatValue(step.needPoint, "N0");
    stateGroup->Apply(isReached ? "Complete" : "InProgress");
    rewardStateGroup->Apply(isTaken ? "Claimed" : _isAvailable ? "Available" : "Locked");
    Fill(rewardItemViews, step.GetRewards());
}

// The popup

void CompGUIPopPayEvent::Open() {
    Listen(Payments().OnChanged, &CompGUIPopPayEvent::RefreshUI);
    // The list begins at its lowest step. RefreshUI comes afterwards and starts a further scroll
    // if a reward is waiting.
    StartRoutine(CR_ShowStep(0));
    RefreshUI();
    StartRoutine(EverySecond([this] { ShowTimes(); }));
}

/// Each week has a ranking of its own. It is shown when it has come.
void CompGUIPopPayEvent::BeginDay() { JGameServer::Instance()->Send<PacketEnum::AccumPaymentInfo>(); }

void CompGUIPopPayEvent::RefreshUI() {
    ShowRanking();
    ShowMyRank();
    RefreshRewardStepItems();
    ShowTimes();
}

void CompGUIPopPayEvent::ShowRanking() {
    const auto* info = Payments().EventInfo();
    std::vector<RankerInfoDto> rankers = info ? SortedRankers(info->entries) : std::vector<RankerInfoDto>();
    for (int32_t place = 1; place <= std::ssize(rankingItems); ++place) {
        CompGUIPayEventRankingItem& row = *rankingItems[size_t(place - 1)];
        // Rows are matched by rank and not by position. With ranks 1 and 3 alone, the second row
        // is cleared instead of showing the third player.
        const auto holder = std::ranges::find(rankers, place, &RankerInfoDto::rank);
        if (holder != rankers.end()) {
            ShowRank(row, *holder);
        } else {
            row.ClearView(place);
        }
    }
    // This must follow the loop above, which still needs the first ranks. It also drops entries
    // whose rank is 0 or less. The empty sign looks at what remains, so it shows even when the
    // fixed rows are filled.
    std::erase_if(rankers, [](const RankerInfoDto& it) { return it.rank <= kFixedRanks; });
    Show(empty_obj, rankers.empty());
    Fill(scrollPooling, std::move(rankers),
         [](CompGUIPayEventRankingItem& row, const RankerInfoDto& ranker) { ShowRank(row, ranker); },
         {.isFromTop = true});
}

/// The season's own facts count where the ranking lags behind.
void CompGUIPopPayEvent::ShowMyRank() {
    const PlayerData& player = MyPlayerData();
    const auto* info = Payments().EventInfo();
    RankerInfoDto own{player.uid, info ? info->myRank : 0, info ? info->myScore : 0};
    bool isAmongFirst = false;
    if (info) {
        const auto entry = std::ranges::find(info->entries, player.uid, &RankerInfoDto::uid);
        // The list's entry wins if it has a rank, or if the season knows none either. With myRank
        // 5 and an entry of rank 0, the season's rank 5 and its score stay; with an entry of rank
        // 4, the entry is shown.
        if (entry != info->entries.end() && (entry->rank > 0 || info->myRank < 1)) own = *entry;
        isAmongFirst = entry != info->entries.end() && entry->rank > 0 && entry->rank <= kFixedRanks;
    }
    const Profile* card = info ? info->GetProfile(player.uid) : nullptr;
    myRankingItem->SetData(own, card ? card : &player.profile, Payments().GetRankRewards(own.rank));
    const auto ownLine = scrollPooling->GetComponent<OwnLine>();
    // A player among the first ranks has no row in the scrolling list that his line could follow.
    if (isAmongFirst) return ownLine->Follow(OwnLine::kAlwaysSeen);
    ownLine->Follow<RankerInfoDto>([&player](const RankerInfoDto& it) { return it.uid == player.uid; });
}

/// The first step lies lowest.
void CompGUIPopPayEvent::RefreshRewardStepItems() {
    auto steps = Payments().GetStepTableItems();
    const AccumPaymentRewardDto progress = PresentProgress();
    const auto count = int32_t(steps.size());
    int32_t available = -1;
    std::vector<int32_t> nextNeeds;
    for (int32_t i = 0; i < count; ++i) {
        // Needs of 100, 300 and 600 give 300, 600 and 600: the last step has no next one and
        // repeats its own.
        nextNeeds.push_back(steps[size_t(std::min(i + 1, count - 1))]->needPoint);
        // The last match stays, so the highest step that can be taken is the one scrolled to, not
        // the first.
        if (steps[size_t(i)]->id > progress.rewardedStep && steps[size_t(i)]->needPoint <= progress.point)
            available = i;
    }
    // Both lists are turned together, because a row finds its next need by its index. available
    // keeps counting from the first step, which fits a scroll place where 0 is the bottom.
    std::ranges::reverse(steps);
    std::ranges::reverse(nextNeeds);
    Fill(rtReward, std::move(steps),
         [progress, nextNeeds](CompGUIPayEventRewardItem& row, const SubTableItem_PayEventStep* step, int32_t index) {
             row.SetData(*step, progress, nextNeeds[size_t(index)]);
         });
    // With 5 steps, index 3 gives 3 / 4 = 0.75. A single step would divide by zero and uses 0.
    if (available >= 0) StartRoutine(CR_ShowStep(count > 1 ? float(available) / float(count - 1) : 0));
}

/// Once the list has its length.
Routine CompGUIPopPayEvent::CR_ShowStep(float place) {
    co_await NextFrame();
    rewardScrollView->SetNormalizedPosition({0, place});
}

Routine CompGUIPopPayEvent::OnClickRewardReceive(Ref<CompGUIPayEventRewardItem> row) {
    const auto* info = Payments().EventInfo();
    if (!row->IsAvailable() || !info || info->eventId < 1 || info->seasonId < 1) co_return;
    Payments().NotifyAccumPaymentAction(AccumPaymentActionType::Reward, ActionPhase::BeforeSend);
    // The ids are read before the wait, and info isn't used after it; keep it so, as the season's
    // data may change meanwhile. Without an answer the screen stays as it is.
    if (!co_await Ask<PacketEnum::AccumPaymentReward>({.eventId = info->eventId, .seasonId = info->seasonId}))
        co_return;
    Toast(Text(StringId::Str_UI_GuildMain_RewardSendMailDesc), ToastLook::Info, 3);
    RefreshUI();
}

// Its times

void CompGUIPopPayEvent::ShowTimes() const {
    const DataEventItem* event = EventUIUtil::GetOpenEvent(EventItemType::PAY);
    txtRemainTime->text =
        PlainHoursToSeconds(event ? event->GetRemindTime(JTimer::Instance()->Get_UTCNow(), true) : TimeSpan());

    const auto* info = Payments().EventInfo();
    const int64_t now = EventUIUtil::GetNowUnixMs();
    const int64_t settlement = info ? EventUIUtil::NormalizeUnixMs(info->settlementTimeMsUtc) : 0;
    const int64_t end = info ? EventUIUtil::NormalizeUnixMs(info->seasonEndTimeMsUtc) : 0;
    // A settlement time of 0 means that none is known, and must not count as already past.
    const bool isSettling = settlement > 0 && settlement <= now;
    Show(settlement_obj, isSettling);
    // The second clock counts to the season's end, but just while it settles; before that and
    // after the end it shows a zero span.
    txtSettlementTime->text =
        PlainHoursToSeconds(isSettling && now < end ? TimeSpan::FromMilliseconds(double(end - now)) : TimeSpan());
}
