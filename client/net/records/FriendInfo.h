/*
 * Plain records for friends, friendship points and basic player data, each with its own `uid`.
 */
#pragma once

#include "client/net/records/Profile.h"

struct FriendInfo {
    std::string nickName;
    int64_t uid = 0;
    bool isSendKey = false;
    std::string profileUrl;
    /* May be absent, so check it before use; `nickName` and `profileUrl` stand outside it. */
    std::optional<Profile> profile;
    int32_t point = 0;
    FIELDS(FriendInfo, nickName, uid, isSendKey, profileUrl, profile, point);
};

struct FriendShip {
    int64_t uid = 0;
    int32_t lv = 0, point = 0;
    FIELDS(FriendShip, uid, lv, point);
};

struct PlayerInfo {
    int64_t uid = 0;
    std::string nickname;
    int32_t starLoadGauge = 0;
    FIELDS(PlayerInfo, uid, nickname, starLoadGauge);
};
