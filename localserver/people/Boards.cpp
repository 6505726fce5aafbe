/*
 * Builds the ranking boards of a season from players and rivals, and keeps how earlier seasons
 * ended for players who have not moved on from them. Players bring their own score, while that of
 * a rival is reckoned afresh from the time, his stage and a roll of dice. Settle stores those ends
 * once for each change of season, and EndFor relies on it. SeasonScore takes one player from
 * season to season and holds the place he reached until TellLastSeason hands it out, once.
 */
#include "localserver/people/Boards.h"

#include <algorithm>
#include <cmath>
#include <map>

#include <fmt/core.h>

#include "client/data/tables/battles/SeasonTable.h"
#include "client/net/commands/RankingCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/people/Rivals.h"

namespace {

constexpr size_t kGroupSize = 50;

std::optional<int64_t> ScoreOfRival(const Realm& realm, const BoardRules& rules, const Person& rival) {
    const DateTime now = realm.Now();
    const double length = (rules.season.end - rules.season.start).TotalSeconds();
    // Zero before the season and one after it, so a rival's share stops growing at the end. With
    // rivalsFirst at 0.2 he has a share of 0.6 at half time.
    const double gone = std::clamp((now - rules.season.start).TotalSeconds() / length, 0.0, 1.0);
    const double share = std::lerp(rules.rivalsFirst, 1, gone);
    Dice dice = realm.Dice(fmt::format("{}/{}", rules.kind, rival.card.uid), rules.season.number);
    // From half to one and a half times the usual pace. The key has the board, the rival and the
    // season in it but not the time, as his score should grow steadily and not jump with each
    // look.
    const double zeal = 0.5 + dice.NextDouble();
    const auto start = rules.rivalsStart ? rules.rivalsStart(rival) : 0;
    if (!start) return std::nullopt;
    // With a pace of 10, stage 100, growth 1, zeal 1 and a share of 0.6 he gains 600, which in
    // steps of 250 is rounded down to 500.
    const double gained = rules.rivalsPace * std::pow(rival.stage, rules.rivalsGrowth) * zeal * share;
    return *start + int64_t(gained / double(rules.rivalsStep)) * rules.rivalsStep;
}

/// When rivals count. After the season's end they climb on.
DateTime TimeOf(const Realm& realm, const BoardRules& rules) { return std::min(realm.Now(), rules.season.end); }

std::vector<RankingUserInfo> Rank(const Realm& realm, std::vector<Person> people, const BoardRules& rules) {
    const DateTime time = TimeOf(realm, rules);
    std::vector<RankingUserInfo> board;
    for (Person& person : people) {
        // The stage is that of the season's end at the latest, or the board of an ended season
        // would go on shifting as rivals advance.
        if (person.rival) person.stage = ProgressOf(realm, *person.rival, time).stage;
        const auto score = person.account ? rules.scoreOf(*person.account) : ScoreOfRival(realm, rules, person);
        if (score) board.push_back(EntryOf(person, *score));
    }
    return InOrder(std::move(board));
}

}  // namespace

Period PeriodOf(const SeasonItem& season) {
    return {ParseNumber<int64_t>(season.id).value_or(0), season.startTime, season.endTime};
}

std::optional<int64_t> SeasonScore::In(std::string_view id) const {
    if (id == season) return score;
    return id == previousSeason ? std::optional(previousScore) : std::nullopt;
}

void SeasonScore::Enter(std::string_view now, const std::function<Realm::SeasonEnd(std::string_view season)>& endOf,
                        const std::function<int64_t(int64_t)>& start) {
    // An empty name means that no season is on: the old one then stays entered, with its score,
    // until the next begins.
    if (season == now || now.empty()) return;
    // Who is still to be paid for an earlier one has not come to play since, but only looked at his place.
    if (!season.empty() && previousRank == 0) {
        const Realm::SeasonEnd end = endOf(season);
        previousRank = end.rank;
        previousTotal = end.players;
        previousScore = score;
        previousSeason = season;
    }
    // Comes after the old score was saved above, because start may change it: if it halves, 1200
    // is kept as the previous score and 600 begins the new season. In a player's first season the
    // score stays as it is.
    if (!season.empty()) score = start(score);
    season = now;
}

void Ranking::Settle(Realm& realm) const {
    const std::string key(name), now = seasonNow(realm);
    const Realm::Settlement* last = realm.settlements.Look(key);
    // Settled once for each season, so later calls cost only this look.
    if (last && last->seasonNow == now) return;
    Realm::SeasonEnds ends;
    std::map<std::string, Realm::SeasonEnds> boards;  // of the seasons that were not settled yet
    for (const auto& [uid, player] : realm.accounts) {
        const std::string season = seasonOf(player);
        if (season.empty() || season == now) continue;
        // An end settled earlier is carried over as it was and not reckoned again. Players who
        // have moved on are not copied, so their old ends vanish with the replaced settlement.
        const Realm::SeasonEnd* known = last ? last->ends.Find(uid) : nullptr;
        if (known && known->season == season) {
            ends[uid] = *known;
            continue;
        }
        // One board serves all players who stopped in the same season, as building it takes in
        // everybody.
        if (!boards.contains(season)) boards[season] = endsOf(realm, season);
        ends[uid] = boards[season].ValueOr(uid);
        ends[uid].season = season;
    }
    realm.settlements.Make(key) = {now, std::move(ends)};
}

Realm::SeasonEnd Ranking::EndFor(const Account& player) const {
    Settle(*player.realm);
    const std::string season = seasonOf(player);
    // Settle has just made sure that there is a settlement, so Look finds one.
    const Realm::SeasonEnd* end = player.realm->settlements.Look(std::string(name))->ends.Find(player.user.uid);
    // Settle skips who is in the present season, so for him the board is reckoned on the spot.
    return end && end->season == season ? *end : endsOf(*player.realm, season).ValueOr(player.user.uid);
}

std::vector<RankingUserInfo> Board(const Realm& realm, const BoardRules& rules) {
    return Rank(realm, Everybody(realm), rules);
}

std::vector<RankingUserInfo> BoardOfGroup(const Account& player, const BoardRules& rules) {
    return Rank(*player.realm, GroupOf(player, kGroupSize, TimeOf(*player.realm, rules)), rules);
}

RankingUserInfo EntryOf(const Person& person, int64_t score) {
    return {person.card.uid, person.card.nick, person.card.CloneWithoutClanInfo(), score};
}

std::vector<RankingUserInfo> InOrder(std::vector<RankingUserInfo> board) {
    // Highest score first, and the lower uid first among equals, who don't share a place: 500 for
    // uid 9 and 300 for both 7 and 3 give the places 9, 3, 7.
    std::ranges::sort(board, {}, [](const RankingUserInfo& one) { return std::pair(-one.score, one.uid); });
    for (size_t place = 0; place < board.size(); ++place) board[place].rankIndex = int64_t(place) + 1;
    return board;
}

Realm::SeasonEnds EndsOf(const std::vector<RankingUserInfo>& board) {
    Realm::SeasonEnds ends;
    for (const RankingUserInfo& place : board)
        ends[place.uid] = {.rank = place.rankIndex, .players = std::ssize(board)};
    return ends;
}

// Points into the board, so it is good only as long as that lives unchanged.
const RankingUserInfo* PlaceOf(const std::vector<RankingUserInfo>& board, int64_t uid) {
    const auto place = std::ranges::find(board, uid, &RankingUserInfo::uid);
    return place != board.end() ? &*place : nullptr;
}

std::vector<RankingUserInfo> Page(const std::vector<RankingUserInfo>& board, int64_t start, int64_t end) {
    constexpr int64_t kLongest = 100;
    const int64_t size = std::ssize(board), first = std::clamp<int64_t>(start, 0, size);
    // Both ends count from zero and are included: of 30 places, 20 to 49 gives the last ten. A
    // start beyond the board, or an end before the start, gives an empty page.
    const int64_t last = std::min({end, first + kLongest - 1, size - 1});
    return {board.begin() + first, board.begin() + std::max(last + 1, first)};
}

void TellBoard(const std::vector<RankingUserInfo>& board, int64_t uid, int64_t start, int64_t end,
               ResRankingBasic& answer) {
    answer.rankingList = Page(board, start, end);
    answer.totalUser = std::ssize(board);
    if (const RankingUserInfo* own = PlaceOf(board, uid)) answer.myRankingInfo = *own;
}

int64_t TellLastSeason(const Account& account, SeasonScore& score, ResRankingBasic& answer) {
    // Taking the rank away marks the season as told, so a second call returns 0, and Enter may
    // store the next end.
    const int64_t rank = std::exchange(score.previousRank, 0);
    if (rank == 0) return 0;
    answer.prevSeasonID = score.previousSeason;
    answer.prevTotalUser = score.previousTotal;
    answer.myPrevRankingInfo = {account.user.uid, account.profile.nick, std::nullopt, score.previousScore, rank};
    return rank;
}

// Who has no points stands on the board with a place, but counts as unranked.
int32_t RankOf(const RankingUserInfo& place) { return place.score > 0 ? int32_t(place.rankIndex) : 0; }

int32_t RankOn(const std::vector<RankingUserInfo>& board, int64_t uid) {
    const RankingUserInfo* place = PlaceOf(board, uid);
    return place ? RankOf(*place) : 0;
}

int64_t SumOf(const std::vector<RankingUserInfo>& board) {
    int64_t sum = 0;
    for (const RankingUserInfo& place : board) sum += place.score;
    return sum;
}

std::vector<ProfileDto> CardsOf(const Realm& realm, const std::vector<RankingUserInfo>& board) {
    std::vector<int64_t> uids;
    for (const RankingUserInfo& place : board) uids.push_back(place.uid);
    std::vector<ProfileDto> cards;
    for (const Person& person : FindPeople(realm, uids)) cards.push_back(ShortCardOf(person));
    return cards;
}
