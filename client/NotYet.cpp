// Answers for the services that are not built yet, as if each were absent. Whoever builds one deletes its lines.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/social/FacebookService.h"
#include "client/ui/social/FriendPop.h"

// The social network

void FacebookService::SetFacebookProfile() {}
bool FacebookService::SetProfileImg(RawImage&) { return false; }
void FacebookService::DownloadTexture(std::string_view, Callback<Picture> onDone) { onDone({}); }
Routine FacebookService::InitializeOnlyCoroutine(Callback<bool> onCompleted) {
    onCompleted(false);
    co_return;
}

// Screens that the menu opens

void FriendPop::setServerData(const ResFriendInfo&) {}
