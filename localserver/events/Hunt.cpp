// The symbol hunt: each day another symbol, and a group that collects it.

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/events/Fair.h"
#include "localserver/people/Boards.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

// Runs a contest that lasts one day and takes its kind from the day's number. No symbols are
// stored: they are worked out from the deeds counted for that day, so a past day can still be
// settled. HuntLedger keeps which day is on and how many steps are paid; its CatchUp closes the
// old day with PaySteps and PayRank, then pays what today has reached. Tell, Welcome and ShowHunt
// report from the same counts and board.
constexpr int32_t kHunts[] = {EventId::DragonHunt, EventId::AttackHunt, EventId::EggHunt};
constexpr double kFullHunt = 50;

// The three take turns by remainder: day 7 gives 7 % 3 = 1, the AttackHunt, and day 8 the EggHunt.
int32_t HuntOf(const Period& day) { return kHunts[size_t(day.number) % std::size(kHunts)]; }

int64_t SymbolsForOne(int32_t hunt) { return hunt == EventId::DragonHunt ? 1 : 10; }

int64_t Found(const Account& account, const Period& day) {
    switch (HuntOf(day)) {
        case EventId::DragonHunt: return account.DoneForEvents(kDragonsSpun, day);
        case EventId::AttackHunt:
            return account.DoneForEvents(Deed::Attack, day) + account.DoneForEvents(Deed::Raid, day);
        default: return account.DoneForEvents(Deed::EggOpen, day);
    }
}

// Three attacks and one raid on an AttackHunt day make 4 finds of 10 symbols, so 40.
int64_t Symbols(const Account& account, const Period& day) { return SymbolsForOne(HuntOf(day)) * Found(account, day); }

struct HuntLedger {
    int64_t day = 0;        // of the hunt that is on; 0: he has not come so far yet
    int64_t visited = 0;    // the day of the last hunt that he has looked at
    int64_t paidSteps = 0;  // of the present one

    void CatchUp(Account& account);
    void Welcome(Account& account, ResLogin& answer) const;
    void Tell(const Account& account, ResUpdateBasic& answer) const;
    FIELDS(HuntLedger, day, visited, paidSteps);
};
LEDGER(HuntLedger);

std::vector<RankingUserInfo> BoardOf(const Account& account, const Period& day) {
    return BoardOfGroup(account, {.kind = "hunt",
                                  .season = day,
                                  .scoreOf = [&](const Account& it) { return Symbols(it, day); },
                                  .rivalsPace = 2,
                                  .rivalsStep = SymbolsForOne(HuntOf(day))});
}

void PaySteps(Account& account, const Period& day) {
    int64_t& paid = account.Of<HuntLedger>().paidSteps;
    for (const auto* step : account.Tables().Get<SubTable_SymbolPassReward>().FindAll(
             &SubTableItem_SymbolPassReward::eventId, HuntOf(day))) {
        // Measured by his own symbols, not by the group's sum as with the tree. The rows must come
        // in rising order, since paying one step shuts out those numbered below it.
        if (step->step <= paid || step->needPoint > Symbols(account, day)) continue;
        account.Post(MailType::HuntStep, {account.Reward(step->itemId, step->rewardCount)});
        paid = step->step;
    }
}

/// The fuller the group, the more.
void PayRank(Account& account, const Period& day) {
    const auto board = BoardOf(account, day);
    // A board of 20 gives 20 / 50 + 0.1 = 0.5 of the prizes; from 45 on they are whole.
    const double share = std::min(1.0, double(board.size()) / kFullHunt + 0.1);
    PostRankPrize(account, MailType::HuntRank, HuntOf(day), RankOn(board, account.user.uid), std::ssize(board), share);
}

void HuntLedger::CatchUp(Account& account) {
    const Period today = account.Today();
    // Only the day noted here is settled, however long he was away. Its steps are paid against the
    // old paidSteps, so the reset has to come last; before PaySteps it would send them twice.
    if (day != 0 && day != today.number) {
        const Period last = PeriodNumbered(Every::Day, day);
        PaySteps(account, last);
        PayRank(account, last);
        paidSteps = 0;
    }
    // Until this content is open to him the day stays 0, and a later visit finds nothing to
    // settle.
    if (!account.IsOpenContent(ContentId::GameEvent)) return;
    day = today.number;
    PaySteps(account, today);
}

void HuntLedger::Welcome(Account& account, ResLogin& answer) const {
    answer.symbolEndTime = account.Today().end.UnixMilliseconds();
    // The login answer has a rank of its own beside the inherited one. This copies the inherited
    // one, so Tell has to have filled it before.
    answer.symbolRank = answer.ResUpdateBasic::symbolRank;
}

void HuntLedger::Tell(const Account& account, ResUpdateBasic& answer) const {
    const Period today = account.Today();
    answer.symbolScore = Saturate<int32_t>(Symbols(account, today));
    // Without a symbol he has rank 0, and no board is drawn up.
    answer.symbolRank = answer.symbolScore > 0 ? RankOn(BoardOf(account, today), account.user.uid) : 0;
}

eStatus ShowHunt(Account& account, const ReqCommon&, ResSymbolEventInfo& answer) {
    const Period today = account.Today();
    auto& ledger = account.Of<HuntLedger>();
    // Swaps in today's number and compares the one before it, so this is true at his first look of
    // a day and false at later ones.
    answer.firstConnect = std::exchange(ledger.visited, today.number) != today.number;
    answer.runId = std::to_string(today.number);
    answer.eventId = HuntOf(today);
    answer.endTime = today.end.UnixMilliseconds();
    answer.currStep = ledger.paidSteps;
    for (const RankingUserInfo& place : BoardOf(account, today)) {
        answer.profiles.push_back(*place.profile);
        answer.entries.push_back({place.uid, float(place.score), RankOf(place)});
        // Copies the entry just added, so his own line agrees with the one in the list.
        if (place.uid == account.user.uid) answer.me = answer.entries.back();
    }
    answer.groupSize = int32_t(answer.entries.size());
    return eStatus::Success;
}
ANSWERS(SymbolEventInfo, ShowHunt);

}  // namespace
