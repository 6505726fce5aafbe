/*
 * Plain records of a clan raid's start and finish; the season is text in one, a number in the
 * other.
 */
#pragma once

#include "engine/base/Fields.h"

struct ClanRaidStartInfo {
    std::string mode, seasonId;
    int32_t playCnt = 0;
    FIELDS(ClanRaidStartInfo, mode, seasonId, playCnt);
};

struct ClanRaidFinishInfo {
    int32_t raidId = 0, seasonId = 0;
    int64_t bestScore = 0, beforeScore = 0;
    FIELDS(ClanRaidFinishInfo, raidId, seasonId, bestScore, beforeScore);
};
