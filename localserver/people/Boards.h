#pragma once

#include <functional>

#include "client/net/records/RankingUserInfo.h"
#include "localserver/people/People.h"
#include "localserver/realm/Calendar.h"

/// The ranking of one season.
struct BoardRules {
    std::string_view kind;  // names the luck of the rivals
    Period season;
    /// Those whom it leaves out have none.
    std::function<std::optional<int64_t>(const Account&)> scoreOf;
    /// What a rival at the campaign's first stage has at the end. It grows with his stage, and during the season.
    double rivalsPace = 1;
    /// Rivals begin with this.
    std::function<int64_t(const Person&)> rivalsStart = {};
};

/// The best first, with ranks from 1. Within a Change of the realm.
std::vector<RankingUserInfo> Board(const Realm& realm, const BoardRules& rules);
/// Null when he is not on it.
const RankingUserInfo* PlaceOf(const std::vector<RankingUserInfo>& board, int64_t uid);
/// The places from `start` to `end`, which count from 0 and are both included.
std::vector<RankingUserInfo> Page(const std::vector<RankingUserInfo>& board, int64_t start, int64_t end);
