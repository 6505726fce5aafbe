// The league of players, season after season.

#include <cmath>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/battles/Bosses.h"
#include "localserver/people/Boards.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

using League = SubTableItem_RankingPVPLeague;

constexpr double kStepsOfElo = 400;
// Power alone doesn't tell who wins: also which dragons fight together. So each win leads to stronger opponents, and
// each defeat further back, until he wins 6 of 10. His first opponents he beats.
constexpr double kAtFirst = 0.5, kAfterWin = 1.08, kAfterDefeat = 0.89, kWeakest = 0.4, kStrongest = 2.5;

struct LeagueLedger {
    SeasonScore score;
    int64_t opponent = 0;                   // of the match that has not been played yet; 0 for none
    bool hasPaid = false;                   // for it
    int64_t leftOn = 0;                     // the day on which he has last left a match without a result
    int32_t left = 0;                       // how many on that day
    int64_t latest = 0;                     // the opponent of the match before
    std::vector<std::string> reached;       // the leagues whose first arrival was rewarded
    double strength = kAtFirst;             // of whom he meets next, as a share of his own
    std::vector<DataBattleRecord> records;  // of his latest matches, the newest first

    void CatchUp(Account& account);
    FIELDS(LeagueLedger, score, opponent, hasPaid, leftOn, left, latest, reached, strength, records);
};
LEDGER(LeagueLedger);

const League* LeagueAt(const Account& account, int64_t score) {
    return account.Tables().Get<SubTable_RankingPVPLeague>().FindIf(
        [=](const League& league) { return league.enabled == 1 && league.Contains(score); });
}

/// They play all year, so their score follows from how far they have come.
int64_t StartOfRival(const Person& rival) {
    return rival.rival->rankingScore * rival.stage / rival.rival->campaignStage / 2;
}

std::vector<RankingUserInfo> BoardOf(const Realm& realm, std::string_view seasonId) {
    const auto* season = realm.Tables().Get<SubTable_RankingPVPSeason>().GetSeasonData(seasonId);
    if (!season) return {};
    return Board(realm, {.kind = "league",
                         .season = PeriodOf(*season),
                         .scoreOf = [&](const Account& player) { return player.Of<LeagueLedger>().score.In(seasonId); },
                         .rivalsPace = 0.5,
                         .rivalsStart = StartOfRival});
}

constexpr Ranking kLeague{
    "league",
    [](const Realm& realm) {
        const auto& seasons = realm.Tables().Get<SubTable_RankingPVPSeason>();
        return std::string(seasons.GetCurrentSeasonID(TimeOfSeason<SubTable_RankingPVPSeason>(realm)));
    },
    [](const Account& player) { return player.Of<LeagueLedger>().score.season; },
    [](const Realm& realm, std::string_view season) { return EndsOf(BoardOf(realm, season)); }};

void LeagueLedger::CatchUp(Account& account) { kLeague.Settle(*account.realm); }

/// A new season takes a part of the score back.
void EnterSeason(Account& account) {
    account.Of<LeagueLedger>().score.Enter(
        kLeague.seasonNow(*account.realm), [&](std::string_view) { return kLeague.EndFor(account); },
        [&](int64_t score) { return account.Tables().Get<SubTable_RankingPVPLeague>().CalScore(score); });
}

void AnswerWithBoard(const Account& account, std::string_view season, const ReqRankingPVP& request,
                     ResRankingPVPBasic& answer) {
    const auto board = BoardOf(*account.realm, season);
    TellBoard(board, account.user.uid, request.start, request.end, answer);
    answer.battleRecords = account.Of<LeagueLedger>().records;
}

/// As in chess: the less likely a win was, the more it counts.
int64_t Shift(int64_t own, int64_t others, bool hasWon, float most) {
    const double likely = 1 / (1 + std::pow(10, double(others - own) / kStepsOfElo));
    return std::lround(most * ((hasWon ? 1 : 0) - likely));
}

/// A player's tells nothing of his team while he seldom plays here. So he counts as no less than an equal.
int64_t ScoreOfOpponent(const Account& account, const std::vector<RankingUserInfo>& board) {
    const LeagueLedger& ledger = account.Of<LeagueLedger>();
    const RankingUserInfo* place = PlaceOf(board, ledger.latest);
    const int64_t score = place ? place->score : 0;
    return account.realm->accounts.Look(ledger.latest) ? std::max(score, ledger.score.score) : score;
}

void Record(Account& account, bool hasWon, int64_t points) {
    constexpr size_t kMostRecords = 20;
    LeagueLedger& ledger = account.Of<LeagueLedger>();
    const std::optional<Person> opponent = FindPerson(*account.realm, ledger.latest);
    if (!opponent) return;
    DataBattleRecord record{.evilPlayer = {.uid = ledger.latest,
                                           .nickName = opponent->card.nick,
                                           .level = opponent->stars,
                                           .goddessClothId = std::to_string(opponent->tamer)},
                            .isWin = hasWon,
                            .utcTime = account.realm->Now(),
                            .dailySeasonId = ledger.score.season,
                            .addedWinPoint = Saturate<int32_t>(points)};
    ledger.records.insert(ledger.records.begin(), std::move(record));
    ledger.records.resize(std::min(ledger.records.size(), kMostRecords));
}

/// The match that he has paid for.
void Count(Account& account, const League& league, bool hasWon) {
    LeagueLedger& ledger = account.Of<LeagueLedger>();
    const auto board = BoardOf(*account.realm, ledger.score.season);
    ledger.hasPaid = false;
    ledger.latest = std::exchange(ledger.opponent, 0);
    ledger.strength = std::clamp(ledger.strength * (hasWon ? kAfterWin : kAfterDefeat), kWeakest, kStrongest);
    int64_t& score = ledger.score.score;
    const int64_t before = score;
    score = std::max<int64_t>(score + Shift(score, ScoreOfOpponent(account, board), hasWon, league.k), 0);
    Record(account, hasWon, score - before);
}

/// Who comes from a match whose result was lost has his ticket back, and meets the same opponent for it. But not
/// always: from the third of a day on it was a defeat, which nobody would see to its end.
void CountWhatHeLeft(Account& account, bool isOfThisSeason) {
    constexpr int32_t kForgivenADay = 2;
    LeagueLedger& ledger = account.Of<LeagueLedger>();
    const League* league = LeagueAt(account, ledger.score.score);
    if (!ledger.hasPaid || !league) return;
    const int64_t today = account.Today().number;
    if (std::exchange(ledger.leftOn, today) != today) ledger.left = 0;
    if (isOfThisSeason && ++ledger.left > kForgivenADay) return Count(account, *league, false);
    ledger.hasPaid = false;
    Gains ticket;
    account.Grant(AssetId::Asset_RankingPVPTicket, 1, ticket);
}

/// The first visit of a season pays for the last one.
eStatus EnterLeague(Account& account, const ReqRankingPVP& request, ResRankingPVPBasic& answer) {
    LeagueLedger& ledger = account.Of<LeagueLedger>();
    const std::string before = ledger.score.season;
    EnterSeason(account);
    CountWhatHeLeft(account, ledger.score.season == before);
    SeasonScore& score = ledger.score;
    AnswerWithBoard(account, score.season, request, answer);
    if (TellLastSeason(account, score, answer) == 0) return eStatus::Success;
    if (const League* league = LeagueAt(account, score.previousScore)) {
        Gains gains;
        account.Grant(league->seasonRewardAssetId, league->seasonRewardAssetValue, gains);
        account.Grant(league->rewardClanAssetId, league->rewardClanPoint, gains);
        answer.rewardAssets = std::move(gains.items);
    }
    return eStatus::Success;
}
ANSWERS(RankingPVPCheckEnter, EnterLeague);

eStatus ListSeason(Account& account, const ReqRankingPVP& request, ResRankingPVPBasic& answer) {
    EnterSeason(account);
    AnswerWithBoard(account, account.Of<LeagueLedger>().score.season, request, answer);
    return eStatus::Success;
}
ANSWERS(RankingPVPCurrentSeasonList, ListSeason);

eStatus ListLastSeason(Account& account, const ReqRankingPVP& request, ResRankingPVPBasic& answer) {
    const auto& seasons = account.Tables().Get<SubTable_RankingPVPSeason>();
    AnswerWithBoard(account, seasons.GetPrevSeasonID(TimeOfSeason<SubTable_RankingPVPSeason>(*account.realm)), request,
                    answer);
    return eStatus::Success;
}
ANSWERS(RankingPVPPrevSeasonList, ListLastSeason);

/// A match for the league costs a ticket, and its opponent stays until it has been played. Friends play for nothing.
eStatus FindMatch(Account& account, const ReqRankingPVPDeck& request, ResRankingPVPDeck& answer) {
    EnterSeason(account);
    const Realm& realm = *account.realm;
    LeagueLedger& ledger = account.Of<LeagueLedger>();
    std::optional<Person> opponent = FindPerson(realm, request.isFriendMatch ? request.targetUid : ledger.opponent);
    if (request.isFriendMatch && !opponent) return eStatus::NotExistUser;
    if (!request.isFriendMatch && !ledger.hasPaid) {
        if (MustWaitForNext<SubTable_RankingPVPSeason>(account, WorldId::RankingPVP)) return eStatus::NotYet;
        if (!account.Pay(AssetId::Asset_RankingPVPTicket, 1)) return Lacks(AssetId::Asset_RankingPVPTicket, answer);
        ledger.hasPaid = true;
    }
    if (!opponent) {
        opponent = PickOpponent(account, "league", WorldId::RankingPVP, ledger.strength, ledger.latest);
        ledger.opponent = opponent->card.uid;
    }
    answer.playerNetDeck = DeckOf(realm, *FindPerson(realm, account.user.uid), WorldId::RankingPVP);
    answer.targetNetDeck = DeckOf(realm, *opponent, WorldId::RankingPVP);
    const auto board = BoardOf(*account.realm, ledger.score.season);
    const auto scoreOf = [&](int64_t uid) {
        const RankingUserInfo* place = PlaceOf(board, uid);
        return place ? place->score : 0;
    };
    for (NetDataPVPDeck* deck : {&*answer.playerNetDeck, &*answer.targetNetDeck}) {
        deck->userBasic->rankingScore = scoreOf(deck->userBasic->uid);
        deck->rankingScore = Saturate<int32_t>(deck->userBasic->rankingScore);
    }
    return eStatus::Success;
}
ANSWERS(RankingPVPNetDeck, FindMatch);

eStatus FinishMatch(Account& account, const ReqRankingPVP& request, ResRankingPVPBasic& answer) {
    EnterSeason(account);
    LeagueLedger& ledger = account.Of<LeagueLedger>();
    if (!ledger.hasPaid || ledger.opponent != request.targetUid) return eStatus::InvalidTarget;
    const League* league = LeagueAt(account, ledger.score.score);
    if (!league) return eStatus::NotExistTable;

    const bool hasWon = request.resultType == "Win";
    Gains gains;
    account.Grant(league->rewardItemId, hasWon ? league->itemValueWin : league->itemValueLose, gains);
    Count(account, *league, hasWon);
    const League* reached = LeagueAt(account, ledger.score.score);
    if (reached && reached->minPoint > 0 && std::ranges::count(ledger.reached, reached->id) == 0) {
        ledger.reached.emplace_back(reached->id);
        account.Grant(reached->achieveRewardAssetId, reached->achieveRewardAssetValue, gains);
        answer.isAchieveReward = true;
    }
    if (hasWon) account.Did(Deed::RankPvpClear);
    account.user.gameInfo.clearStagesInfo[WorldId::RankingPVP] = 1;                        // he knows the league
    if (ledger.score.previousRank > 0) answer.prevSeasonID = ledger.score.previousSeason;  // he hasn't heard of its end
    AnswerWithBoard(account, ledger.score.season, request, answer);
    answer.rewardAssets = std::move(gains.items);
    return eStatus::Success;
}
ANSWERS(RankingPVPResult, FinishMatch);

/// Another player's team, to look at.
eStatus ShowDeck(Account& account, const ReqPlayerDeck& request, ResNetDeck& answer) {
    const auto person = FindPerson(*account.realm, request.targetUid);
    if (!person) return eStatus::NotExistUser;
    answer.netDataDeck = DeckOf(*account.realm, *person, request.worldId);
    if (person->account && request.worldId == WorldId::DealBoss)
        answer.helperDragons = HelpersAgainstGiant(*person->account);
    return eStatus::Success;
}
ANSWERS(GetNetDeck, ShowDeck);

}  // namespace
