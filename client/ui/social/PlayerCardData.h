#pragma once

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/net/records/Profile.h"
#include "engine/draw/Picture.h"
#include "engine/objects/Routine.h"

/// What the card of a player shows. Whoever opens it gives the first half, and the server the second.
struct PlayerCardData {
    int64_t uid = 0;
    bool isRanking = false;                   // it is opened from a ranking
    std::string worldid = WorldId::Campaign;  // whose deck its detail view asks for
    Picture thumbPhoto;                       // from the social network; in place of thumbSpr
    std::string thumbSpr, frameSpr, conturySpr;

    eProfileState state = eProfileState::Default;
    std::string nick, rankStr;
    int32_t rank = 0;  // below 1: none
    int64_t starRoad = 0, lastAccessTimeMs = 0;
    std::shared_ptr<const ClanInfo> clanInfo;

    /// The second half, and the uid.
    void Take(const Profile& answered);
};

/// Asks the server about that player, and opens his card unless it refuses.
Routine CR_OpenPlayerCard(PlayerCardData card);
