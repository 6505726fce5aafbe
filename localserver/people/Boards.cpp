#include "localserver/people/Boards.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kGroupSize = 50;

int64_t ScoreOfRival(const Realm& realm, const BoardRules& rules, const Person& rival) {
    const DateTime now = realm.Now();
    const double length = (rules.season.end - rules.season.start).TotalSeconds();
    const double gone = std::clamp((now - rules.season.start).TotalSeconds() / length, 0.0, 1.0);
    Dice dice = realm.Dice(fmt::format("{}/{}", rules.kind, rival.card.uid), rules.season.number);
    const double zeal = 0.5 + dice.NextDouble();
    const int64_t start = rules.rivalsStart ? rules.rivalsStart(rival) : 0;
    return start + static_cast<int64_t>(rules.rivalsPace * rival.stage * zeal * gone);
}

std::vector<RankingUserInfo> Rank(const Realm& realm, const std::vector<Person>& people, const BoardRules& rules) {
    std::vector<RankingUserInfo> board;
    for (const Person& person : people) {
        const auto score = person.account ? rules.scoreOf(*person.account) : ScoreOfRival(realm, rules, person);
        if (score) board.push_back({person.card.uid, person.card.nick, person.card.CloneWithoutClanInfo(), *score});
    }
    return InOrder(std::move(board));
}

}  // namespace

std::optional<int64_t> SeasonScore::In(std::string_view id) const {
    if (id == season) return score;
    return id == previousSeason ? std::optional(previousScore) : std::nullopt;
}

void SeasonScore::Enter(std::string_view now, int64_t uid,
                        const std::function<std::vector<RankingUserInfo>(std::string_view season)>& boardOf,
                        const std::function<int64_t(int64_t)>& start) {
    if (season == now || now.empty()) return;
    if (!season.empty()) {
        const std::vector<RankingUserInfo> board = boardOf(season);
        const RankingUserInfo* place = PlaceOf(board, uid);
        previousRank = place ? place->rankIndex : 0;
        previousTotal = std::ssize(board);
        previousScore = std::exchange(score, start(score));
        previousSeason = season;
    }
    season = now;
}

std::vector<RankingUserInfo> Board(const Realm& realm, const BoardRules& rules) {
    return Rank(realm, Everybody(realm), rules);
}

std::vector<RankingUserInfo> BoardOfGroup(const Account& player, const BoardRules& rules) {
    std::vector<Person> people = Everybody(*player.realm);
    // Who has just left the game for good is still there for himself.
    if (std::ranges::count(people, &player, &Person::account) == 0) {
        people.push_back(*FindPerson(*player.realm, player.user.uid));
    }
    const int32_t own = player.user.gameInfo.clearStagesInfo.ValueOr(WorldId::Campaign);
    std::ranges::sort(people, {}, [&](const Person& one) {
        return std::tuple(one.account != &player, std::abs(one.stage - own), one.card.uid);
    });
    people.resize(std::min(people.size(), kGroupSize));
    return Rank(*player.realm, people, rules);
}

std::vector<RankingUserInfo> InOrder(std::vector<RankingUserInfo> board) {
    std::ranges::sort(board, {}, [](const RankingUserInfo& one) { return std::pair(-one.score, one.uid); });
    for (size_t place = 0; place < board.size(); ++place) board[place].rankIndex = static_cast<int64_t>(place) + 1;
    return board;
}

const RankingUserInfo* PlaceOf(const std::vector<RankingUserInfo>& board, int64_t uid) {
    const auto place = std::ranges::find(board, uid, &RankingUserInfo::uid);
    return place != board.end() ? &*place : nullptr;
}

std::vector<RankingUserInfo> Page(const std::vector<RankingUserInfo>& board, int64_t start, int64_t end) {
    const int64_t size = std::ssize(board), first = std::clamp<int64_t>(start, 0, size);
    return {board.begin() + first, board.begin() + std::clamp<int64_t>(end + 1, first, size)};
}
