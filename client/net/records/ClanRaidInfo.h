/*
 * Plain records for the clan raid: the whole season, the start of a run and its finish. They hold
 * no logic and don't refer to one another; `FIELDS` ties their members to the JSON.
 */
#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/net/records/RankerInfo.h"

/// The season of the clan's boss raid.
struct ClanRaidInfoDto {
    std::string mode;
    int32_t status = 0;
    int64_t startTimeMsUtc = 0, endTimeMsUtc = 0;
    int32_t seasonId = 0;
    int64_t seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0, settlementTimeMsUtc = 0;
    int32_t playCnt = 0;
    int64_t playMax = 0;
    int32_t clanRank = 0, myRank = 0;
    int64_t clanScore = 0, myScore = 0, myBestScore = 0;
    // These mirror the five rank and score members above, with the same widths;
    // `isPrevSeasonInfoFlag` tells whether they are filled.
    int32_t prevClanRank = 0, prevMyRank = 0;
    int64_t prevClanScore = 0, prevMyScore = 0, prevMyBestScore = 0;
    std::vector<ItemInfo> userReward, clanReward;
    std::vector<ClanRankerInfoDto> clanEntries;
    std::vector<RankerInfoDto> userEntries;
    std::vector<ProfileDto> userProfiles;
    bool isPrevSeasonInfoFlag = false;  // the figures of the previous season are filled
    int32_t code = 0;
    FIELDS(ClanRaidInfoDto, mode, status, startTimeMsUtc, endTimeMsUtc, seasonId, seasonStartTimeMsUtc,
           seasonEndTimeMsUtc, settlementTimeMsUtc, playCnt, playMax, clanRank, myRank, clanScore, myScore, myBestScore,
           prevClanRank, prevMyRank, prevClanScore, prevMyScore, prevMyBestScore, userReward, clanReward, clanEntries,
           userEntries, userProfiles, isPrevSeasonInfoFlag, code);
};

// Here `seasonId` is text, while the other two records hold it as a number, so comparing them
// needs a conversion.
struct ClanRaidStartInfo {
    std::string mode, seasonId;
    int32_t playCnt = 0;
    FIELDS(ClanRaidStartInfo, mode, seasonId, playCnt);
};

struct ClanRaidFinishInfo {
    int32_t raidId = 0, seasonId = 0;
    // 64 bits wide like the scores of `ClanRaidInfoDto`, so they can be carried over without loss.
    int64_t bestScore = 0, beforeScore = 0;
    FIELDS(ClanRaidFinishInfo, raidId, seasonId, bestScore, beforeScore);
};
