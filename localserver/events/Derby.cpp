// The hatchling derby. Every hour players back a runner, and an hour after that the race is run.

#include <algorithm>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/tables/events/SubTable_RaceEvent.h"
#include "client/data/tables/events/SubTable_RacePlay.h"
#include "client/net/commands/RaceCommands.h"
#include "localserver/events/Fair.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int64_t kHoursToRace = 2, kHoursOfDay = 24;
constexpr size_t kKeptBets = 48;
constexpr int32_t kBackers = 49;      // rivals
constexpr int32_t kMostPlayers = 10;  // who count as backers of one runner, or a crowd could take his prize

/// A race is known by the hour in which its runners are backed, counted from the epoch.
struct Bet {
    int64_t hour = 0;
    int32_t racer = 0, coins = 0;
    bool isPaid = false, isSeen = false;
    FIELDS(Bet, hour, racer, coins, isPaid, isSeen);
};

struct DerbyLedger {
    SeasonScore points;
    std::vector<Bet> bets;  // the oldest first

    void CatchUp(Account& account);
    const Bet* In(int64_t hour) const {
        const auto bet = std::ranges::find(bets, hour, &Bet::hour);
        return bet != bets.end() ? &*bet : nullptr;
    }
    FIELDS(DerbyLedger, points, bets);
};
LEDGER(DerbyLedger);

int64_t StartOfRace(int64_t hour) { return (hour + kHoursToRace) * kHour; }

bool IsRunAt(const EventSeason& fair, const Bet& bet) {
    return fair.period.Contains(DateTime::FromUnixMilliseconds(StartOfRace(bet.hour)));
}

/// How likely each runner is to win, in percent.
OrderedMap<int32_t, int32_t> FormOf(const Realm& realm, int64_t hour) {
    Dice dice = realm.Dice("form", hour);
    std::vector<std::pair<int32_t, double>> forms;
    double sum = 0;
    for (const auto& racer : realm.Tables().Get<SubTable_RaceEvent>()) {
        sum += forms.emplace_back(racer.id, racer.WinProbability * (0.3 + dice.NextDouble())).second;
    }
    OrderedMap<int32_t, int32_t> percents;
    int32_t left = 100;
    for (const auto& [id, form] : forms) {
        const bool isLast = id == forms.back().first;
        left -= percents[id] = isLast ? left : int32_t(100 * form / sum);
    }
    return percents;
}

int32_t PickRunner(Dice& dice, const OrderedMap<int32_t, int32_t>& form) {
    return dice.Pick(form, [](const auto& runner) { return runner.second; }).first;
}

/// The places of the runners.
OrderedMap<int32_t, int32_t> RunRace(const Realm& realm, int64_t hour) {
    Dice dice = realm.Dice("race", hour);
    OrderedMap<int32_t, int32_t> form = FormOf(realm, hour), places;
    for (int32_t place = 1; !form.empty(); ++place) {
        const int32_t racer = PickRunner(dice, form);
        places[racer] = place;
        form.Remove(racer);
    }
    return places;
}

/// How many have backed each runner until now.
OrderedMap<int32_t, int32_t> BackersOf(const Realm& realm, int64_t hour) {
    const double gone = double(realm.Now().UnixMilliseconds() - hour * kHour) / kHour;
    const OrderedMap<int32_t, int32_t> form = FormOf(realm, hour);
    OrderedMap<int32_t, int32_t> backers;
    for (const auto& [racer, percent] : form) backers[racer] = 0;
    Dice dice = realm.Dice("backers", hour);
    for (int32_t i = 0; i < kBackers; ++i) {
        const int32_t racer = PickRunner(dice, form);
        if (dice.NextDouble() < gone) ++backers[racer];
    }
    OrderedMap<int32_t, int32_t> players;
    for (const auto& [uid, account] : realm.accounts) {
        if (const Bet* bet = account.Of<DerbyLedger>().In(hour)) ++players[bet->racer];
    }
    for (const auto& [racer, count] : players) backers[racer] += std::min(count, kMostPlayers);
    return backers;
}

/// The first prize of a place is shared by all who have backed its runner; the second is points for each coin. It comes
/// by mail if the fair has closed before the race, so that he can't see it there.
void PayBet(Account& account, Bet& bet) {
    const Realm& realm = *account.realm;
    const auto places = RunRace(realm, bet.hour);
    const int32_t place = places.ValueOr(bet.racer);
    const auto* payout = realm.Tables().Get<SubTable_RaceEvent>().Get_ItemByRank(place);
    bet.isPaid = true;
    if (!payout || payout->itemInfos.size() < 2) return;
    account.Of<DerbyLedger>().points.score += payout->itemInfos[1].cnt * bet.coins;
    const int64_t share = payout->itemInfos[0].cnt / BackersOf(realm, bet.hour)[bet.racer];
    if (share < 1) return;
    const ItemInfo winnings = account.Reward(payout->itemInfos[0].itemId, share);
    const auto fair = SeasonOf(realm, EventItemType::RACE);
    if (fair && IsRunAt(*fair, bet)) {
        account.Give(winnings);
    } else {
        account.PostForPlace(MailType::DerbyRace, place, std::ssize(places), {winnings});
    }
}

constexpr Gathering kPoints{
    "points", 5, 60, [](const Account& player) -> const SeasonScore& { return player.Of<DerbyLedger>().points; }};

/// That in which the runners of this hour are backed. Pays for the last one.
void EnterDerbySeason(Account& account, int64_t hour) {
    const DateTime time = DateTime::FromUnixMilliseconds(hour * kHour);
    const EventSeason season = SeasonFrom(*account.realm, EventItemType::RACE, time);
    SeasonScore& points = account.Of<DerbyLedger>().points;
    const bool hasPlayed = points.score > 0;
    points.Enter(
        PrintValue(season.period.number),
        [&](std::string_view id) {
            const auto last = SeasonOfFair(account, id);
            return last && hasPlayed ? EndsOf(kPoints.Board(account, *last)).ValueOr(account.user.uid)
                                     : Realm::SeasonEnd();
        },
        [](int64_t) { return 0; });
    const int64_t rank = std::exchange(points.previousRank, 0);
    if (rank > 0) PostRankPrize(account, MailType::DerbyRank, season.event.eventId, rank, points.previousTotal);
}

int64_t HourNow(const Account& account) { return account.Now() / kHour; }

/// A season is over when its last race has been run.
void DerbyLedger::CatchUp(Account& account) {
    for (Bet& bet : bets) {
        if (bet.isPaid || StartOfRace(bet.hour) > account.Now()) continue;
        EnterDerbySeason(account, bet.hour);
        PayBet(account, bet);
    }
    EnterDerbySeason(account, HourNow(account) - kHoursToRace);
}

/// Its second part is the race's number within the day.
std::string CycleOf(int64_t hour) {
    const DateTime start = DateTime::FromUnixMilliseconds(hour * kHour);
    return fmt::format("{}|{}", hour, hour - PeriodOf(Every::Day, start).start.UnixMilliseconds() / kHour + 1);
}

EventRaceHistoryDetail HistoryOf(const Account& account, const EventSeason& season, int64_t hour) {
    const Realm& realm = *account.realm;
    const auto recordings = realm.Tables().Get<SubTable_RacePlay>().Rows();
    EventRaceHistoryDetail race{.eventId = season.event.eventId,
                                .seasonId = season.period.number,
                                .groupId = 1,
                                .cycleId = CycleOf(hour),
                                .videoNumber = realm.Dice("recording", hour).Pick(recordings).id,
                                .horseRanks = RunRace(realm, hour)};
    for (const auto& [racer, count] : BackersOf(realm, hour)) {
        race.bettingUserCounts[PrintValue(racer)] = PrintValue(count);
        race.bettingUserCount += count;
    }
    if (const Bet* bet = account.Of<DerbyLedger>().In(hour)) {
        race.myHorseId = bet->racer;
        race.bettingCoinCount = bet->coins;
    }
    return race;
}

/// The first visit after a race that he has bet on shows it. Of several, each visit shows the next, until the fair
/// ends.
eStatus ShowDerby(Account& account, const ReqPassEventInfo&, ResEventRaceInfo& answer) {
    const Realm& realm = *account.realm;
    const auto season = SeasonOf(realm, EventItemType::RACE);
    if (!season) return eStatus::NotOpen;
    TellGroup(kPoints.Board(account, season->period), account.user.uid, answer);
    EventSeasonInfo& info = answer.eventInfo.emplace(SeasonInfoOf(*season, realm.Now()));
    info.cycleId = CycleOf(HourNow(account));
    const int64_t lastCall = info.endTime - info.settlementPeriodSecond * 1000;
    info.cyclePlayEndTime =
        season->IsSettling(realm.Now()) ? info.endTime : std::min((HourNow(account) + 1) * kHour, lastCall);
    std::vector<Bet>& bets = account.Of<DerbyLedger>().bets;
    const auto next =
        std::ranges::find_if(bets, [&](const Bet& bet) { return bet.isPaid && !bet.isSeen && IsRunAt(*season, bet); });
    if (next != bets.end()) {
        next->isSeen = true;
        answer.lastHistory = HistoryOf(account, *season, next->hour);
    }
    return eStatus::Success;
}
ANSWERS(EventRaceInfo, ShowDerby);

/// Of this hour's race, or of the last one, which has yet to be run.
eStatus ShowRunners(Account& account, const ReqEventRaceHorseInfo& request, ResEventRaceHorseInfo& answer) {
    const int64_t now = HourNow(account), hour = request.cycleId == CycleOf(now - 1) ? now - 1 : now;
    HorseBettingInfoForResponse& runners = answer.horseInfo.emplace();
    for (const auto& [racer, percent] : FormOf(*account.realm, hour)) runners.horseProbs[PrintValue(racer)] = percent;
    for (const auto& [racer, count] : BackersOf(*account.realm, hour)) {
        runners.userBettingCounts[PrintValue(racer)] = count;
    }
    if (const Bet* bet = account.Of<DerbyLedger>().In(hour)) {
        runners.myHorseId = bet->racer;
        runners.myBettingCoinCount = bet->coins;
    }
    return eStatus::Success;
}
ANSWERS(EventRaceHorseInfo, ShowRunners);

eStatus BackRunner(Account& account, const ReqEventRaceBetting& request, ResEventRaceBetting& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::RACE);
    const int64_t hour = HourNow(account);
    if (!season) return eStatus::NotOpen;
    if (season->IsSettling(account.realm->Now())) return eStatus::EventSettlementing;
    if (request.cycleId != CycleOf(hour)) return eStatus::InvalidTime;
    std::vector<Bet>& bets = account.Of<DerbyLedger>().bets;
    if (account.Of<DerbyLedger>().In(hour)) return eStatus::AlreadyProcessed;
    if (!account.Tables().Get<SubTable_RaceEvent>().Get_Item(request.horseId)) return eStatus::InvalidTarget;
    if (request.bettingCoin < 1) return eStatus::BadRequest;
    if (!account.Pay(AssetId::Asset_ChristmasEventCoin, request.bettingCoin)) {
        return Lacks(AssetId::Asset_ChristmasEventCoin, answer);
    }
    if (bets.size() >= kKeptBets) bets.erase(bets.begin());
    bets.push_back({hour, request.horseId, request.bettingCoin});
    answer.bettingPoint = request.bettingCoin;
    answer.bettingHorseId = request.horseId;
    for (const auto& [racer, count] : BackersOf(*account.realm, hour)) {
        answer.horseBettingCountList[PrintValue(racer)] = PrintValue(count);
    }
    return eStatus::Success;
}
ANSWERS(EventRaceBetting, BackRunner);

/// Today's, in the order of their numbers, and until there is one, those of the day before.
eStatus ListRaces(Account& account, const ReqPassEventInfo&, ResEventRaceHistoryInfo& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::RACE);
    if (!season) return eStatus::NotOpen;
    const int64_t opening = season->period.start.UnixMilliseconds() / kHour;
    int64_t first = account.Today().start.UnixMilliseconds() / kHour;
    if (StartOfRace(first) > account.Now()) first = std::max(first - kHoursOfDay, opening);
    for (int64_t hour = first; StartOfRace(hour) <= account.Now(); ++hour) {
        answer.historyList.push_back(HistoryOf(account, *season, hour));
    }
    return eStatus::Success;
}
ANSWERS(EventRaceHistoryInfo, ListRaces);

}  // namespace
