#include "client/net/commands/FriendCommands.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"

void RequestExecutor_FriendInfo(PlayerData& player, const ReqCommon&, const ResFriendInfo& answer) {
    if (answer.friendList) player.Get<SubPlayerData_GameInfo>().Apply_FriendList(*answer.friendList);
}
