/*
 * Holds the messages for asking, finding and listing friends and the helpers they lend. One answer
 * type, ResFriendInfo, carries all the lists, and its executor stores the friend list when there
 * is one.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/FriendInfo.h"
#include "client/net/records/NetDataPVPDeck.h"

struct ReqRequestFriend : ReqCommon {
    int64_t targetUid = 0;
    FIELDS(ReqRequestFriend, targetUid);
};

struct ReqRequestFriendList : ReqCommon {
    // One request takes at most 100 players, so a longer list has to be split.
    static constexpr Limit kLimits[] = {{"targetUids", 0, 100}};
    std::vector<int64_t> targetUids;
    FIELDS(ReqRequestFriendList, targetUids);
};

struct ReqFindFriend : ReqCommon {
    std::string code;
    FIELDS(ReqFindFriend, code);
};

struct ResFriendInfo : ResUpdateBasic {
    std::vector<int64_t> sendList;
    std::optional<std::vector<FriendInfo>> friendList;  // none: no change
    // Unlike friendList, these can't say that nothing has changed: an empty one looks the same as
    // one that wasn't sent.
    std::vector<FriendInfo> requestFriendList, acceptFriendList, recommendFriend;
    std::vector<FriendShip> friendShip;
    int32_t inviteCnt = 0;
    int64_t remainTime = 0;
    std::optional<FriendInfo> findFriend;
    int32_t receiveHelperRewardCnt = 0;

    /// Who asks somebody that has asked him, too, is his friend at once.
    bool IsFriend(int64_t uid) const;
    FIELDS(ResFriendInfo, sendList, friendList, requestFriendList, acceptFriendList, recommendFriend, friendShip,
           inviteCnt, remainTime, findFriend, receiveHelperRewardCnt);
};

void RequestExecutor_FriendInfo(PlayerData& player, const ReqCommon& request, const ResFriendInfo& answer);

struct ResHelperFriends : ResBasic {
    std::vector<HelperFriendInfo> friendList, recommandFriendList;
    FIELDS(ResHelperFriends, friendList, recommandFriendList);
};
