#pragma once

#include "engine/base/Fields.h"

struct ClanInfo;

/// What a player is to the one who looks at his card.
enum class eProfileState { Default, Friend, Request, Accept, Mine, FriendMax };
NAMES(eProfileState, Default, Friend, Request, Accept, Mine, FriendMax);

/// A player's public card.
struct Profile {
    static constexpr int32_t kFirstFrame = 62000;  // the lowest id of a frame
    static constexpr int32_t kOwnPhoto = 99999;    // in place of a portrait: his photo in the social network

    int64_t uid = 0;
    int32_t currProfileId = 0, currFrameId = 0, maxFrameId = kFirstFrame;
    std::string profileUrl;  // of that photo
    std::string country, nick;
    int32_t changeNickCnt = 0, ban = 0;
    bool connectedFacebook = false;
    std::vector<int32_t> profileList;  // the portraits that he owns
    std::string state = "Default";     // the name of an eProfileState
    int32_t ranking = 0;
    int64_t score = 0;
    std::string evoSetId, helperDragonId, attackComment, goldComment, eggComment;
    int64_t lastAccessTimeMs = 0;
    int64_t clanId = 0;  // 0: in no clan
    int64_t clanExp = 0;
    std::shared_ptr<ClanInfo> clanInfo;  // null unless it was sent; copies share it
    int64_t clanJoinLimitTimeMs = 0;     // he may join no clan before
    std::vector<int64_t> chatBlockedList;

    /// Default when `state` names none, whatever its case.
    eProfileState GetState() const;
    Profile CloneWithoutClanInfo() const;

    FIELDS(Profile, uid, currProfileId, currFrameId, maxFrameId, profileUrl, country, nick, changeNickCnt, ban,
           connectedFacebook, profileList, state, ranking, score, evoSetId, helperDragonId, attackComment, goldComment,
           eggComment, lastAccessTimeMs, clanId, clanExp, clanInfo, clanJoinLimitTimeMs, chatBlockedList);
};

struct ClanInfo {
    int64_t clanId = 0, leaderUid = 0;
    std::string name;
    int64_t createdTime = 0;
    std::string notice;
    std::vector<std::string> emblem;  // the ids of its parts
    int64_t reqStar = 0;              // what a player needs to join
    bool autoJoin = false;
    std::optional<Profile> leaderProfile;  // never with clan data of its own, so that the two form no loop
    int32_t maxCnt = 0, currCnt = 0;
    int64_t lv = 1, exp = 0, rank = 0;

    static ClanInfo CreateLite(int64_t clanId, std::string name, std::vector<std::string> emblem);
    void SetLeaderProfile(std::optional<Profile> profile);
    void SanitizeLeaderProfile();
    void OnRead() { SanitizeLeaderProfile(); }

    FIELDS(ClanInfo, clanId, leaderUid, name, createdTime, notice, emblem, reqStar, autoJoin, leaderProfile, maxCnt,
           currCnt, lv, exp, rank);
};
