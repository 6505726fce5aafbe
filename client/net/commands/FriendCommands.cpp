/*
 * Looks up and stores the friends in an answer; without a friend list the store stays as it is,
 * and IsFriend is false for everybody.
 */
#include "client/net/commands/FriendCommands.h"

#include <algorithm>

#include "client/data/player/account/SubPlayerData_GameInfo.h"

bool ResFriendInfo::IsFriend(int64_t uid) const {
    return friendList && std::ranges::count(*friendList, uid, &FriendInfo::uid) > 0;
}

void RequestExecutor_FriendInfo(PlayerData& player, const ReqCommon&, const ResFriendInfo& answer) {
    if (answer.friendList) player.Get<SubPlayerData_GameInfo>().Apply_FriendList(*answer.friendList);
}
