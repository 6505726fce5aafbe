// The lantern festival: the lucky pouch, and the contest of two sides.

#include <algorithm>
#include <cmath>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/rows.h"
#include "client/data/tables/events/SubTable_LunarEvent.h"
#include "client/net/commands/NewYearCommands.h"
#include "localserver/events/Events.h"
#include "localserver/events/Fair.h"
#include "localserver/people/Boards.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

using enum EventItemType;

// Runs the festival's two games, which share its season but keep separate ledgers. Spins fill the
// pouch's gauge; StartPouch takes a pouch in hand, GrowPouch and OpenPouch risk it, and Empty
// turns it into prizes and score. The sides need no command to take part: the same spins count for
// the team that SideOf works out. When the season's number changes, the CatchUp of either ledger
// settles the old one with mails and notes the new. The screens are put together by PouchInfo and
// SidesInfo.
constexpr int32_t kPointsOfASpin = 20;  // in the pouch's gauge
constexpr size_t kScoreSlot = 1;        // the reward that counts for the pouch's ranking

struct PouchLedger {
    int64_t season = 0;
    int32_t started = 0;  // of those that the gauge has brought in this season
    int32_t step = 0;     // 0: none is in his hands
    int64_t score = 0;
    int64_t lastSeason = 0, lastScore = 0;  // the one before, for friends who have yet to come back from it

    // A player whose ledger has moved on can still be ranked in the season before by one who
    // settles it later. Older seasons, and those he was not in, give 0.
    int64_t ScoreIn(int64_t number) const { return number == season ? score : number == lastSeason ? lastScore : 0; }
    void CatchUp(Account& account);
    FIELDS(PouchLedger, season, started, step, score, lastSeason, lastScore);
};
LEDGER(PouchLedger);

struct SideLedger {
    int64_t season = 0;
    std::string lastHistory;  // of the season before

    void CatchUp(Account& account);
    FIELDS(SideLedger, season, lastHistory);
};
LEDGER(SideLedger);

// Also true when there is no season, so the commands that ask this first may rely on one being
// there once they are past it.
bool IsSettling(const Account& account, EventItemType type) {
    const auto season = SeasonOf(*account.realm, type);
    return !season || season->IsSettling(account.realm->Now());
}

/// Nothing but the settlement for who still stands on the square when the festival is over.
void TellGroupSeason(const Account& account, EventItemType type, auto& info) {
    if (const auto season = SeasonOf(*account.realm, type)) TellSeason(*season, info);
    info.groupId = 1;
    if (IsSettling(account, type)) info.code = int32_t(eStatus::EventSettlementing);
}

NewYearRankerInfoDto LineOf(const RankingUserInfo& place, NewYearTeamType side = {}) {
    return {place.uid, RankOf(place), place.score, side};
}

// The pouch

std::vector<RankingUserInfo> PouchBoard(const Account& account, const Period& season) {
    const auto scoreOf = [&](const Account& player) { return player.Of<PouchLedger>().ScoreIn(season.number); };
    return BoardOfGroup(account, {.kind = "pouch", .season = season, .scoreOf = scoreOf, .rivalsPace = 4});
}

/// Spins fill the gauge, and each full one brings a pouch.
int64_t GaugeOf(const Account& account) {
    // Takes the ledger's own season, not the one on the calendar. So CatchUp still sees the old
    // gauge until it replaces the ledger.
    const Period season = PeriodNumbered(Every::Week, account.Of<PouchLedger>().season);
    return kPointsOfASpin * account.DoneForEvents(Deed::Spin, season);
}

int32_t GaugeSize(const Account& account) {
    // At least 1, since the gauge is divided by it.
    return std::max(account.Tables().Get_ConfigInt(ConfigId::LunarLuckEventGameCoinCondition), 1);
}

/// Those that he has not started yet.
int64_t PouchesOfGauge(const Account& account) {
    // With a gauge size of 1000, 130 spins make 2600 points and so two pouches. If one is started,
    // one is left, and TellPouch shows 600 points towards the next.
    return GaugeOf(account) / GaugeSize(account) - account.Of<PouchLedger>().started;
}

/// He may have bought some, too.
void TellPouch(const Account& account, auto& info) {
    info.step = account.Of<PouchLedger>().step;
    info.count = (account.Count(AssetId::Asset_LunarLuckPouch) + PouchesOfGauge(account)).ToInt32();
    info.point = int32_t(GaugeOf(account) % GaugeSize(account));
}

void TellPouchRanking(const Account& account, auto& info) {
    const auto season = SeasonOf(*account.realm, LUCKY_POUCH);
    // The season is used without a check: callers must have made sure that the pouch is open, as
    // PouchInfo does with SeasonOf and the commands with IsSettling.
    const auto board = PouchBoard(account, season->period);
    for (const RankingUserInfo& place : board) info.entries.push_back(LineOf(place));
    info.profiles = CardsOf(*account.realm, board);
    // Not all of the answers that come here have a field for his rank; those without one skip
    // this.
    if constexpr (requires { info.myRank; }) info.myRank = RankOn(board, account.user.uid);
}

NewYearBagInfoDto PouchInfo(const Account& account) {
    NewYearBagInfoDto info;
    TellGroupSeason(account, LUCKY_POUCH, info);
    // When it is closed, only the group and the settlement code are told, and ShowPouch adds
    // NotOpen to them.
    if (!SeasonOf(*account.realm, LUCKY_POUCH)) return info;
    TellPouch(account, info);
    TellPouchRanking(account, info);
    return info;
}

eStatus ShowPouch(Account& account, const ReqNewyearLuckyPouchInfo&, ResNewyearLuckyPouchInfo& answer) {
    answer.newYearBagInfo = PouchInfo(account);
    return SeasonOf(*account.realm, LUCKY_POUCH) ? eStatus::Success : eStatus::NotOpen;
}
ANSWERS(NewyearLuckyPouchInfo, ShowPouch);

eStatus StartPouch(Account& account, const ReqNewyearLuckyPouchStart&, ResNewyearLuckyPouchStart& answer) {
    if (IsSettling(account, LUCKY_POUCH)) return eStatus::EventSettlementing;
    auto& pouch = account.Of<PouchLedger>();
    // One pouch at a time: step is both its size and the sign that he holds one.
    if (pouch.step > 0) return eStatus::AlreadyProcessed;
    // Those of the gauge go first, and a pouch he owns is paid only when none is left there. If
    // that fails too, nothing has changed.
    if (PouchesOfGauge(account) > 0) {
        ++pouch.started;
    } else if (!account.Pay(AssetId::Asset_LunarLuckPouch, 1)) {
        return eStatus::NotEnough;
    }
    pouch.step = 1;
    answer.newYearBagStart.emplace().success = true;
    TellPouch(account, *answer.newYearBagStart);
    return eStatus::Success;
}
ANSWERS(NewyearLuckyPouchStart, StartPouch);

const SubTableItem_LunarEvent* StepRow(const Account& account, int32_t step) {
    // Null for a step without a row. GrowPouch uses that to tell where growth ends.
    return account.Tables().Get<SubTable_LunarEvent>().Get_Item(step);
}

/// The screen shows this chance, for opening it and for letting it grow.
bool IsLucky(Account& account) {
    constexpr double kHundredths = 100;
    // The chance is in percent, so 35 becomes 0.35. It is that of the step in hand, which must
    // have a row. Callers draw once and pass the result on, so that what is shown and what is paid
    // agree.
    return account.Dice("pouch").Chance(StepRow(account, account.Of<PouchLedger>().step)->openChance / kHundredths);
}

/// What the pouch holds, or held when it burst. Either way it is gone, and counts.
std::vector<ItemInfo> Empty(Account& account, bool isLucky) {
    auto& pouch = account.Of<PouchLedger>();
    // The row is found by the old step while the step goes back to 0, so the pouch can't be
    // emptied twice.
    const SubTableItem_LunarEvent& row = *StepRow(account, std::exchange(pouch.step, 0));
    const auto& slots = isLucky ? row.successRewards : row.failRewards;
    std::vector<ItemInfo> prizes;
    for (const ItemInfo& prize : WithoutEmptySlots(slots)) prizes.push_back(account.Reward(prize.itemId, prize.cnt));
    // Read from the full slots, not from the filtered prizes, where leaving out an empty slot
    // could move the places.
    pouch.score += slots[kScoreSlot].cnt;
    return prizes;
}

std::vector<ItemInfo> TakeOut(Account& account, bool isLucky) {
    Gains gains;
    for (const ItemInfo& prize : Empty(account, isLucky)) account.Give(prize, gains);
    return gains.items;
}

void PostPouch(Account& account) {
    // Drawn before Empty, which clears the step that the chance depends on. The title needs the
    // result too.
    const bool isLucky = IsLucky(account);
    account.Post({.typeId = int32_t(MailType::Pouch),
                  .title = isLucky ? StringId::Str_UI_NewYearLuckPouchPop_OpenTitle
                                   : StringId::Str_UI_NewYearLuckPouchPop_FailTitle,
                  .msg = StringId::Str_UI_MailDesc_EventReward},
                 Empty(account, isLucky));
}

/// One that he still holds when the season ends opens by itself. The others wait for the next festival.
void PouchLedger::CatchUp(Account& account) {
    const EventSeason now = SeasonFrom(*account.realm, LUCKY_POUCH, account.realm->Now());
    if (season == now.period.number) return;
    // Goes before the board, because what the pouch scores still counts for the old season's
    // place.
    if (step > 0) PostPouch(account);
    if (season != 0) {
        const auto board = PouchBoard(account, PeriodNumbered(Every::Week, season));
        PostRankPrize(account, MailType::PouchRank, now.event.eventId, RankOn(board, account.user.uid),
                      std::ssize(board));
        Gains left;
        // The gauge starts anew with the season, so pouches earned but not started are turned into
        // owned ones. This has to happen while season and started are still the old ones.
        account.Grant(AssetId::Asset_LunarLuckPouch, PouchesOfGauge(account), left);
    }
    *this = {.season = now.period.number, .lastSeason = season, .lastScore = score};
}

eStatus OpenPouch(Account& account, const ReqNewyearLuckyPouchOpen& request, ResNewyearLuckyPouchOpen& answer) {
    if (IsSettling(account, LUCKY_POUCH)) return eStatus::EventSettlementing;
    const int32_t step = account.Of<PouchLedger>().step;
    // The request names the step that the player saw. One that no longer fits, such as a repeat
    // after the pouch is gone, is refused before any draw.
    if (step < 1 || request.level != step) return eStatus::BadRequest;
    auto& opened = answer.newYearBagOpen.emplace();
    opened.success = IsLucky(account);
    opened.rewards = TakeOut(account, opened.success);
    TellPouch(account, opened);
    TellPouchRanking(account, opened);
    return eStatus::Success;
}
ANSWERS(NewyearLuckyPouchOpen, OpenPouch);

/// One that can't grow any more opens by itself.
eStatus GrowPouch(Account& account, const ReqNewyearLuckyPouchUpgrade&, ResNewyearLuckyPouchUpgrade& answer) {
    if (IsSettling(account, LUCKY_POUCH)) return eStatus::EventSettlementing;
    auto& pouch = account.Of<PouchLedger>();
    // Needs a pouch in hand and a row for the next step to grow into.
    if (pouch.step < 1 || !StepRow(account, pouch.step + 1)) return eStatus::BadRequest;
    auto& grown = answer.newYearBagUpgrade.emplace();
    // Drawn at the present step's chance, before it goes up.
    grown.success = IsLucky(account);
    if (grown.success) {
        ++pouch.step;
        // If the last row is step 5, growing from 4 to 5 opens it at once with the success rewards
        // of row 5 and no second draw. If there is a further row, he keeps it and may go on.
        if (!StepRow(account, pouch.step + 1)) grown.rewards = TakeOut(account, true);
    } else {
        // It burst: the step has not moved, so these are the fail rewards of the step he had.
        grown.rewards = TakeOut(account, false);
    }
    TellPouch(account, grown);
    TellPouchRanking(account, grown);
    return eStatus::Success;
}
ANSWERS(NewyearLuckyPouchUpgrade, GrowPouch);

// The sides

/// It changes with the season, and nobody chooses it.
NewYearTeamType SideOf(int64_t uid, const Period& season) {
    // Goes by whether the two numbers are both even or both odd: player 7 is in TeamA in week 101
    // and in TeamB in week 102. Since it is worked out and not stored, a past week gives the same
    // side again.
    return (uid ^ season.number) % 2 == 0 ? NewYearTeamType::TeamA : NewYearTeamType::TeamB;
}

std::vector<RankingUserInfo> SideBoard(const Account& account, const Period& season) {
    return BoardOfGroup(account, {.kind = "sides",
                                  .season = season,
                                  .scoreOf = [&](const Account& it) { return it.DoneForEvents(Deed::Spin, season); },
                                  .rivalsPace = 6});
}

/// Each side is ranked by itself.
std::vector<RankingUserInfo> OfSide(std::vector<RankingUserInfo> board, const Period& season, NewYearTeamType side) {
    // Works on its own copy, so one board can be split into both sides. InOrder then has to run,
    // because the places on the full board no longer fit.
    std::erase_if(board, [&](const RankingUserInfo& it) { return SideOf(it.uid, season) != side; });
    return InOrder(std::move(board));
}

void SideLedger::CatchUp(Account& account) {
    const EventSeason now = SeasonFrom(*account.realm, TEAM_MATCH, account.realm->Now());
    if (season == now.period.number) return;
    // The new season is noted first, so the returns below also leave the ledger up to date. The
    // history is cleared with it and stays empty for a season in which he did not spin.
    const int64_t last = std::exchange(season, now.period.number);
    lastHistory.clear();
    if (last == 0) return;
    const Period week = PeriodNumbered(Every::Week, last);
    const int64_t score = account.DoneForEvents(Deed::Spin, week);
    if (score == 0) return;
    const auto side = SideOf(account.user.uid, week);
    const auto board = SideBoard(account, week);
    const auto own = OfSide(board, week, side);
    const auto others =
        OfSide(board, week, side == NewYearTeamType::TeamA ? NewYearTeamType::TeamB : NewYearTeamType::TeamA);
    // A tie counts as a win, and for players of both sides.
    const bool hasWon = SumOf(own) >= SumOf(others);
    const auto config = [&](std::string_view key) { return account.Tables().Get_ConfigInt(key); };
    account.Post(hasWon ? MailType::SideWins : MailType::SideLoses,
                 {hasWon ? account.Reward(config(ConfigId::LunarEventWinnerTeamReward),
                                          config(ConfigId::LunarEventWinnerTeamRewardCount))
                         : account.Reward(config(ConfigId::LunarEventLoserTeamReward),
                                          config(ConfigId::LunarEventLoserTeamRewardCount))});
    // His place is the one within his own side, and the number of players is that side's as well.
    PostRankPrize(account, MailType::SideRank, now.event.eventId, RankOn(own, account.user.uid), std::ssize(own));
    // He has spun at least once here, so the sum is above 0. With 300 spins against 500 the share
    // is 37.5, which is rounded to 38.
    const int64_t percent = std::llround(double(SumOf(own)) * 100 / double(SumOf(own) + SumOf(others)));
    lastHistory = fmt::format("isWin:{},team:{},seasonId:{},score:{},percent:{}", hasWon, int32_t(side),
                              SeasonNumberOf(TEAM_MATCH, week), score, percent);
}

NewYearTeamBattleInfoDto SidesInfo(const Account& account) {
    NewYearTeamBattleInfoDto info;
    TellGroupSeason(account, TEAM_MATCH, info);
    // Set before the check for a season, so the last result can be seen after the festival too.
    info.lastHistory = account.Of<SideLedger>().lastHistory;
    const auto season = SeasonOf(*account.realm, TEAM_MATCH);
    if (!season) return info;
    const Period& week = season->period;
    const auto board = SideBoard(account, week);
    const auto sun = OfSide(board, week, NewYearTeamType::TeamA), moon = OfSide(board, week, NewYearTeamType::TeamB);
    const auto side = SideOf(account.user.uid, week);
    info.groupSize = int32_t(board.size());
    info.teamSize = int32_t(sun.size());
    info.myTeam = int32_t(side);
    info.teamAScore = SumOf(sun);
    info.teamBScore = SumOf(moon);
    for (const auto& place : sun) info.teamARankers.push_back(LineOf(place, NewYearTeamType::TeamA));
    for (const auto& place : moon) info.teamBRankers.push_back(LineOf(place, NewYearTeamType::TeamB));
    info.profiles = CardsOf(*account.realm, board);
    // Looked up on the board of his own side, where the places start anew.
    info.myRank = RankOn(side == NewYearTeamType::TeamA ? sun : moon, account.user.uid);
    return info;
}

eStatus ShowSides(Account& account, const ReqNewyearTeamMatchInfo&, ResNewyearTeamMatchInfo& answer) {
    answer.teamBattleInfo = SidesInfo(account);
    return SeasonOf(*account.realm, TEAM_MATCH) ? eStatus::Success : eStatus::NotOpen;
}
ANSWERS(NewyearTeamMatchInfo, ShowSides);

eStatus ShowFestival(Account& account, const ReqNewyearInfo&, ResNewyearInfo& answer) {
    // Succeeds even when the games are closed: each half carries its own settlement code.
    answer.newyearInfo = {PouchInfo(account), SidesInfo(account),
                          ShortCardOf(*FindPerson(*account.realm, account.user.uid))};
    return eStatus::Success;
}
ANSWERS(NewyearInfo, ShowFestival);

}  // namespace
