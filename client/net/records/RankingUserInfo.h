#pragma once

#include "client/net/records/Profile.h"

/// A row of a mode's ranking.
struct RankingUserInfo {
    int64_t uid = 0;
    std::string nickname;
    std::optional<Profile> profile;
    int64_t score = 0, rankIndex = 0;
    FIELDS(RankingUserInfo, uid, nickname, profile, score, rankIndex);
};
