/*
 * Keeps the player's standing in the payment event and works out points and rewards from it and
 * the static tables. Two server answers feed it: the full one rewrites the whole record, while the
 * reward one is kept as the last reward and moves only the progress of a record that exists. Both
 * set their fields first and call NotifyChanged last, so listeners read the new state. The
 * conversions and reward lookups store nothing and read the tables again at each call.
 */
#include "client/data/player/events/SubPlayerData_AccumPaymentInfo.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/events/SubTable_PayEventRankReward.h"
#include "client/data/tables/events/SubTable_PayEventStep.h"
#include "engine/values/Numbers.h"

STORE(SubPlayerData_AccumPaymentInfo);

namespace {

/// What both answers tell.
void TakeProgress(AccumPaymentEventInfo& event, const auto& sent) {
    // The two answers have different types, and this template relies only on their sharing these
    // four field names.
    event.eventId = sent.eventId;
    event.seasonId = sent.seasonId;
    event.point = sent.point;
    event.rewardedStep = sent.rewardedStep;
}

}  // namespace

void SubPlayerData_AccumPaymentInfo::SetInitialData() {
    // Puts both back to "not yet answered", which callers see as null pointers, and not as records
    // full of zeros.
    eventInfo.reset();
    lastRewardInfo.reset();
}

int32_t SubPlayerData_AccumPaymentInfo::PointConversion() const {
    // A missing setting counts as 1, and so does one below 1; without this lower bound
    // ConvertPayAmountToPoint could divide by zero.
    return std::max(playerData->table->TryGet_ConfigInt(ConfigId::PayEventPointConversion).value_or(1), 1);
}

int32_t SubPlayerData_AccumPaymentInfo::ConvertPayAmountToPoint(int64_t amount) const {
    // Integer division drops the remainder: at 100 per point, 250 gives 2 points. The quotient is
    // still 64 bits wide, so it goes through Saturate to fit a 32-bit point.
    return amount < 1 ? 0 : Saturate<int32_t>(amount / PointConversion());
}

int64_t SubPlayerData_AccumPaymentInfo::ConvertPointToPayAmount(int32_t point) const {
    // The point is widened before the multiplication, since the product may not fit in 32 bits.
    return point < 1 ? 0 : int64_t{point} * PointConversion();
}

const SubTableItem_PayEventStep* SubPlayerData_AccumPaymentInfo::GetStepTableItem(int32_t step) const {
    // Steps count from 1, so 0, where rewardedStep starts, is turned away before the lookup.
    return step < 1 ? nullptr : playerData->table->Get<SubTable_PayEventStep>().Get_Item(step);
}

std::vector<const SubTableItem_PayEventStep*> SubPlayerData_AccumPaymentInfo::GetStepTableItems() const {
    return playerData->table->Get<SubTable_PayEventStep>().SortedBy(&SubTableItem_PayEventStep::id);
}

std::vector<ItemInfo> SubPlayerData_AccumPaymentInfo::GetStepRewards(int32_t step) const {
    const auto* row = GetStepTableItem(step);
    return row ? row->GetRewards() : std::vector<ItemInfo>();
}

std::vector<const SubTableItem_PayEventRankReward*> SubPlayerData_AccumPaymentInfo::GetRankRewardTableItems() const {
    // Arrays compare element by element, so the id matters only when both ranks are equal. Of rows
    // for 1 to 1 and 1 to 10, the narrower comes first and wins in GetRankRewardTableItem.
    return playerData->table->Get<SubTable_PayEventRankReward>().SortedBy(
        [](const auto& row) { return std::array{row.minRank, row.maxRank, row.id}; });
}

const SubTableItem_PayEventRankReward* SubPlayerData_AccumPaymentInfo::GetRankRewardTableItem(int32_t rank) const {
    for (const auto* row : GetRankRewardTableItems()) {
        if (row->IsMatchRank(rank)) return row;
    }
    return nullptr;
}

std::vector<ItemInfo> SubPlayerData_AccumPaymentInfo::GetRankRewards(int32_t rank) const {
    const auto* row = GetRankRewardTableItem(rank);
    return row ? row->GetRewards() : std::vector<ItemInfo>();
}

void SubPlayerData_AccumPaymentInfo::Apply_AccumPaymentInfo(const AccumPaymentInfoDto& sent) {
    // The record is created once and then written in place, so a pointer from EventInfo() outlives
    // later answers, until SetInitialData drops the record.
    AccumPaymentEventInfo& event = eventInfo ? *eventInfo : eventInfo.emplace();
    TakeProgress(event, sent);
    event.startTimeMsUtc = sent.startTimeMsUtc;
    event.endTimeMsUtc = sent.endTimeMsUtc;
    event.seasonStartTimeMsUtc = sent.seasonStartTimeMsUtc;
    event.seasonEndTimeMsUtc = sent.seasonEndTimeMsUtc;
    event.settlementTimeMsUtc = sent.settlementTimeMsUtc;
    event.myRank = sent.myRank;
    event.myScore = sent.myScore;
    event.code = sent.code;
    event.entries = sent.entries;
    event.SetProfiles(sent.profiles);
    NotifyChanged();
}

void SubPlayerData_AccumPaymentInfo::Apply_AccumPaymentReward(const AccumPaymentRewardDto& sent) {
    lastRewardInfo = sent;
    // No record is created here, since this answer fills only the four progress fields and would
    // leave the period and rank at zero.
    if (eventInfo) TakeProgress(*eventInfo, sent);
    NotifyChanged();
}

void SubPlayerData_AccumPaymentInfo::Apply_AccumPaymentInfoOrNotify(const std::optional<AccumPaymentInfoDto>& sent,
                                                                    AccumPaymentActionType type) {
    // The data goes in before the action is announced, so AfterReceive listeners already see it.
    // Without data the stored state stays, and the action is announced all the same.
    if (sent) Apply_AccumPaymentInfo(*sent);
    NotifyAccumPaymentAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_AccumPaymentInfo::Apply_AccumPaymentRewardOrNotify(const std::optional<AccumPaymentRewardDto>& sent,
                                                                      AccumPaymentActionType type) {
    // As with the info answer, NotifyChanged comes first, if there is a reward, and the action
    // event second in either case.
    if (sent) Apply_AccumPaymentReward(*sent);
    NotifyAccumPaymentAction(type, ActionPhase::AfterReceive);
}
