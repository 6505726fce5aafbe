/*
 * Records of an event with two parts, a battle of two teams and a lucky pouch. NewYearInfoDto
 * carries the state of both, and the NewYearBag results tell what a start, an opening or an
 * upgrade has led to. Ranking rows hold a uid but no name; the profiles sent beside them also have
 * a uid, by which a row finds its card.
 */
#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/net/records/RankerInfo.h"

enum class NewYearTeamType { None, TeamA, TeamB };
NAMES(NewYearTeamType, None, TeamA, TeamB);

struct NewYearRankerInfoDto {
    int64_t uid = 0;
    int32_t rank = 0;
    int64_t score = 0;
    // The empty braces give the value 0, which is None.
    NewYearTeamType team = {};
    FIELDS(NewYearRankerInfoDto, uid, rank, score, team);
};

struct NewYearTeamBattleInfoDto {
    int64_t eventId = 0;
    int32_t seasonId = 0, groupId = 0, groupSize = 0, teamSize = 0;
    // Milliseconds need the 64 bits: 32 would overflow after less than 25 days.
    int64_t endTimeMsUtc = 0, seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0, settlementTimeMsUtc = 0;
    // A plain number, so 1 is TeamA and 2 is TeamB. It has to be cast before it can be compared
    // with the team of a ranker, which is an enum class.
    int32_t myTeam = 0;  // a NewYearTeamType
    int64_t teamAScore = 0, teamBScore = 0;
    std::string lastHistory;
    std::vector<NewYearRankerInfoDto> teamARankers, teamBRankers;
    std::vector<ProfileDto> profiles;
    int32_t code = 0, myRank = 0;
    FIELDS(NewYearTeamBattleInfoDto, eventId, seasonId, groupId, groupSize, teamSize, endTimeMsUtc,
           seasonStartTimeMsUtc, seasonEndTimeMsUtc, settlementTimeMsUtc, myTeam, teamAScore, teamBScore, lastHistory,
           teamARankers, teamBRankers, profiles, code, myRank);
};

/// The lucky pouch.
struct NewYearBagInfoDto {
    int64_t eventId = 0;
    int32_t seasonId = 0, groupId = 0;
    int64_t startTimeMsUtc = 0, endTimeMsUtc = 0, seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0;
    int64_t settlementTimeMsUtc = 0;
    int32_t step = 0, count = 0, point = 0;
    std::vector<NewYearRankerInfoDto> entries;
    std::vector<ProfileDto> profiles;
    int32_t code = 0, myRank = 0;
    FIELDS(NewYearBagInfoDto, eventId, seasonId, groupId, startTimeMsUtc, endTimeMsUtc, seasonStartTimeMsUtc,
           seasonEndTimeMsUtc, settlementTimeMsUtc, step, count, point, entries, profiles, code, myRank);
};

struct NewYearInfoDto {
    // Either part may be missing, as may the player's own profile, so test each one before use. An
    // empty part is not the same as a missing one.
    std::optional<NewYearBagInfoDto> bagInfoDto;
    std::optional<NewYearTeamBattleInfoDto> teamBattleInfoDto;
    std::optional<ProfileDto> myProfileDto;
    int32_t code = 0;
    FIELDS(NewYearInfoDto, bagInfoDto, teamBattleInfoDto, myProfileDto, code);
};

struct NewYearBagStartDto {
    bool success = false;
    int32_t step = 0, count = 0, point = 0, code = 0;
    FIELDS(NewYearBagStartDto, success, step, count, point, code);
};

// Unlike NewYearBagStartDto this has no code, so success is the only sign of how it went.
struct NewYearBagOpenDto {
    bool success = false;
    int32_t step = 0, count = 0, point = 0;
    std::vector<ItemInfo> rewards;
    std::vector<NewYearRankerInfoDto> entries;
    std::vector<ProfileDto> profiles;
    FIELDS(NewYearBagOpenDto, success, step, count, point, rewards, entries, profiles);
};

// Adds no member to an opening, so code that takes a NewYearBagOpenDto by reference can take an
// upgrade too.
struct NewYearBagUpgradeDto : NewYearBagOpenDto {
    FIELDS(NewYearBagUpgradeDto);
};
