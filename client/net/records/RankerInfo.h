/*
 * Rows of rankings and the cards that go with them. A RankerInfoDto has only a uid, which leads to
 * a ProfileDto with name and portrait, whereas a clan's row brings its own name and emblem.
 */
#pragma once

#include "engine/base/Fields.h"

/// A player's card in the rankings of events and raids.
struct ProfileDto {
    int64_t uid = 0;
    std::string nick;
    int32_t currProfileId = 0, currFrameId = 0;
    std::string profileUrl, country;
    int64_t clanId = 0;
    std::string clanName;
    std::vector<std::string> clanEmblem;
    FIELDS(ProfileDto, uid, nick, currProfileId, currFrameId, profileUrl, country, clanId, clanName, clanEmblem);
};

struct RankerInfoDto {
    int64_t uid = 0;
    int32_t rank = 0;
    int64_t score = 0;
    FIELDS(RankerInfoDto, uid, rank, score);
};

struct ClanRankerInfoDto {
    int32_t rank = 0;
    int64_t score = 0;
    // Has 32 bits here and 64 in ProfileDto, so compare the two in the wider type.
    int32_t clanId = 0;
    std::string clanName;
    std::vector<std::string> emblem;
    FIELDS(ClanRankerInfoDto, rank, score, clanId, clanName, emblem);
};
