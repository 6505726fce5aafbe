// The event that thanks for purchases: steps for the season's sum, and a ranking.

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/events/SubTable_PayEventRankReward.h"
#include "client/data/tables/events/SubTable_PayEventStep.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "localserver/events/Events.h"
#include "localserver/people/Boards.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

// What an account has got from this event: the season it was last settled for, and how far its
// steps are paid. A new season replaces it whole, so that steps start again at the first.
struct PatronLedger {
    // 0 means that he has not been in a season yet. Otherwise it is the number of a week, which
    // CatchUp turns back into its period.
    int64_t season = 0;
    // Steps 1 up to this one are paid, without a gap, since PayStep only moves on by one.
    int32_t rewardedStep = 0;

    void CatchUp(Account& account);
    FIELDS(PatronLedger, season, rewardedStep);
};
LEDGER(PatronLedger);

/// What he has paid counts from the season's first day on, even if his events opened later, but not before they do.
int32_t PointsIn(const Account& account, const Period& season) {
    if (!account.IsOpenContent(ContentId::GameEvent)) return 0;
    // At least 1, since a conversion of 0 would divide by zero.
    const int32_t centsOfAPoint = std::max(account.Tables().Get_ConfigInt(ConfigId::PayEventPointConversion), 1);
    // Divided once over the season's sum, so the rest of one purchase counts towards the next. At
    // 100 cents a point, two payments of 150 make 3 points, not 2.
    return int32_t(account.Done(kCentsPaid, season) / centsOfAPoint);
}

// Both the screen and the final prizes take the ranking from here, with the same settings and the
// season that is passed in.
std::vector<RankingUserInfo> BoardOfPatrons(const Account& account, const Period& season) {
    return BoardOfGroup(account, {.kind = "patrons",
                                  .season = season,
                                  .scoreOf = [&](const Account& it) { return PointsIn(it, season); },
                                  .rivalsPace = 0.5,
                                  .rivalsFirst = 0.2});  // nobody is told that he is the only one who pays
}

/// The next step, if he has come so far.
bool PayStep(Account& account, const Period& season) {
    int32_t& rewarded = account.Of<PatronLedger>().rewardedStep;
    // There is no row after the last step, which ends the loops that call this until it fails.
    const auto* step = account.Tables().Get<SubTable_PayEventStep>().Get_Item(rewarded + 1);
    if (!step || step->needPoint > PointsIn(account, season)) return false;
    for (const ItemInfo& prize : step->GetRewards()) {
        account.Post(MailType::PatronStep, {account.Reward(prize.itemId, prize.cnt)});
    }
    // Callers repeat this until it returns false, so without the increase the same step would be
    // paid for ever.
    ++rewarded;
    return true;
}

void PayPlace(Account& account, const Period& season) {
    const auto board = BoardOfPatrons(account, season);
    const int32_t rank = RankOn(board, account.user.uid);
    // A rank that no band covers gets no mail.
    const auto* band = account.Tables().Get<SubTable_PayEventRankReward>().FindIf(
        [=](const auto& row) { return row.IsMatchRank(rank); });
    if (!band) return;
    std::vector<ItemInfo> prizes;
    for (const ItemInfo& prize : band->GetRewards()) prizes.push_back(account.Reward(prize.itemId, prize.cnt));
    account.PostForPlace(MailType::PatronRank, rank, std::ssize(board), prizes);
}

/// What he has not taken in time comes by itself.
void PatronLedger::CatchUp(Account& account) {
    const auto now = SeasonOf(*account.realm, EventItemType::PAY);
    // While no season runs nothing is settled: the old ledger waits until the next one has begun.
    if (!now || season == now->period.number) return;
    // A new ledger has no season behind it to pay for.
    if (season != 0) {
        const Period last = PeriodNumbered(Every::Week, season);
        // Before the ledger is replaced below, since PayStep goes on from its rewardedStep. The
        // points are those of the old season, not of the one that has just begun.
        while (PayStep(account, last)) {
        }
        PayPlace(account, last);
    }
    *this = {.season = now->period.number};
}

eStatus ShowPatrons(Account& account, const ReqAccumpaymentInfo&, ResAccumpaymentInfo& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::PAY);
    if (!season) return eStatus::NotOpen;
    const auto board = BoardOfPatrons(account, season->period);
    auto& info = answer.accumPaymentEventInfo.emplace();
    TellSeason(*season, info);
    info.point = info.myScore = PointsIn(account, season->period);
    info.myRank = RankOn(board, account.user.uid);
    info.rewardedStep = account.Of<PatronLedger>().rewardedStep;
    for (const RankingUserInfo& place : board) info.entries.push_back({place.uid, RankOf(place), place.score});
    info.profiles = CardsOf(*account.realm, board);
    return eStatus::Success;
}
ANSWERS(AccumPaymentInfo, ShowPatrons);

eStatus TakePaidReward(Account& account, const ReqAccumpaymentReward& request, ResAccumpaymentReward& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::PAY);
    // The number stays 0 without a season, and the next line refuses then before anything reads
    // the period.
    const int32_t number = season ? SeasonNumberOf(EventItemType::PAY, season->period) : 0;
    if (!season || request.seasonId != number) return eStatus::NotOpen;
    // The first step decides the answer: if not even that is due, he is told so. With step 1 paid
    // and points enough for step 4, this pays 2, the loop pays 3 and 4, and stops at 5. The prizes
    // themselves go by mail, and the answer tells only how far he has come.
    if (!PayStep(account, season->period)) return eStatus::NotYet;
    while (PayStep(account, season->period)) {  // he may have pressed at any that he has reached
    }
    answer.accumPaymentReward = {season->event.eventId, number, PointsIn(account, season->period),
                                 account.Of<PatronLedger>().rewardedStep};
    return eStatus::Success;
}
ANSWERS(AccumPaymentReward, TakePaidReward);

}  // namespace
