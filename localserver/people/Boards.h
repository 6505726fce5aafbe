#pragma once

#include <functional>

#include "client/net/records/RankingUserInfo.h"
#include "localserver/people/People.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

struct ResRankingBasic;
struct SeasonItem;

inline constexpr double kFirstFight = 0.8;  // as a share of a season's best one

/// Of a ranking whose seasons stand in a table.
Period PeriodOf(const SeasonItem& season);

/// The ranking of one season.
struct BoardRules {
    std::string_view kind;  // names the luck of the rivals
    Period season;
    /// Those whom it leaves out have none.
    std::function<std::optional<int64_t>(const Account&)> scoreOf;
    /// What a rival at the campaign's first stage has at the end. It grows during the season, and with this power of
    /// his stage.
    double rivalsPace = 1, rivalsGrowth = 1;
    /// The share of it that they have from the season's first minute on. Where the best fight alone counts, it is most
    /// of it, or whoever fights first would beat them all.
    double rivalsFirst = 0;
    /// What one deed brings: no score grows by less.
    int64_t rivalsStep = 1;
    /// Rivals begin with this. Those whom it leaves out have none.
    std::function<std::optional<int64_t>(const Person&)> rivalsStart = {};
};

/// Rankings close some minutes before their next season, while the results are counted. What is still being fought then
/// counts for the last one: this is the time by which to look for it.
inline constexpr int32_t kCounting = 600;  // seconds
template <class Seasons> bool IsCounting(const Realm& realm) {
    return !realm.Tables().Get<Seasons>().GetCurrentSeasonData(realm.Now());
}
template <class Seasons> DateTime TimeOfSeason(const Realm& realm) {
    return IsCounting<Seasons>(realm) ? realm.Now().AddSeconds(-kCounting) : realm.Now();
}
/// Meanwhile nobody begins a fight there, but for who has never finished one: he is in its lesson.
template <class Seasons> bool MustWaitForNext(const Account& account, std::string_view worldId) {
    return IsCounting<Seasons>(*account.realm) && account.user.gameInfo.clearStagesInfo.Contains(worldId);
}

/// A player's score in the season of a ranking, and what is left to say of the last one.
struct SeasonScore {
    std::string season;
    int64_t score = 0;
    std::string previousSeason;
    int64_t previousScore = 0, previousTotal = 0;
    int64_t previousRank = 0;  // 0 once it has been paid for

    /// None when he did not play then.
    std::optional<int64_t> In(std::string_view id) const;
    /// In a season that he has not seen yet, the new score is what `start` makes of the old one.
    void Enter(std::string_view now, const std::function<Realm::SeasonEnd(std::string_view season)>& endOf,
               const std::function<int64_t(int64_t)>& start);

    FIELDS(SeasonScore, season, score, previousSeason, previousScore, previousTotal, previousRank);
};

/// A ranking of all players. At the first command after a season's end it is settled for all of them: whoever comes
/// back late has the place that he had, though the others remember only the latest seasons.
struct Ranking {
    std::string_view name;
    std::string (*seasonNow)(const Realm& realm);    // empty between two
    std::string (*seasonOf)(const Account& player);  // the latest that he has played in; empty for none
    Realm::SeasonEnds (*endsOf)(const Realm& realm, std::string_view season);  // as its board stands

    /// Once that has been done it takes no time.
    void Settle(Realm& realm) const;
    /// For the season that he has played in.
    Realm::SeasonEnd EndFor(const Account& player) const;
};

/// The best first, with ranks from 1. Within a Change of the realm.
std::vector<RankingUserInfo> Board(const Realm& realm, const BoardRules& rules);
/// The board of those whom an event ranks together: his group of 50.
std::vector<RankingUserInfo> BoardOfGroup(const Account& player, const BoardRules& rules);
/// For a board, once InOrder has ranked it.
RankingUserInfo EntryOf(const Person& person, int64_t score);
/// Any others in that order, too.
std::vector<RankingUserInfo> InOrder(std::vector<RankingUserInfo> board);
/// If it ended so, for all who are on it.
Realm::SeasonEnds EndsOf(const std::vector<RankingUserInfo>& board);
/// Null when he is not on it.
const RankingUserInfo* PlaceOf(const std::vector<RankingUserInfo>& board, int64_t uid);
/// The places from `start` to `end`, which count from 0 and are both included: at most the hundred that screens show.
std::vector<RankingUserInfo> Page(const std::vector<RankingUserInfo>& board, int64_t start, int64_t end);
/// Such a page, and that player's place.
void TellBoard(const std::vector<RankingUserInfo>& board, int64_t uid, int64_t start, int64_t end,
               ResRankingBasic& answer);
/// How the last season has ended for him, once. Answers his rank in it, or 0 when there is nothing to tell.
int64_t TellLastSeason(const Account& account, SeasonScore& score, ResRankingBasic& answer);

// Events

/// They give no place to who has no score: 0.
int32_t RankOf(const RankingUserInfo& place);
int32_t RankOn(const std::vector<RankingUserInfo>& board, int64_t uid);
/// What all have scored together.
int64_t SumOf(const std::vector<RankingUserInfo>& board);
std::vector<ProfileDto> CardsOf(const Realm& realm, const std::vector<RankingUserInfo>& board);
