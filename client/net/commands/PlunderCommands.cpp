/*
 * Passes plunder logs to SubPlayerData_GameInfo: the info answer inserts its logs, while the
 * history answer applies its whole list.
 */
#include "client/net/commands/PlunderCommands.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"

void RequestExecutor_PlunderInfo(PlayerData& player, const ReqCommon&, const ResPlunderInfo& answer) {
    if (!answer.plunderLogs.empty()) player.Get<SubPlayerData_GameInfo>().Insert_PlunderInfo(answer.plunderLogs);
    // Raised even when no log came, so listeners for the shield are told after each such answer.
    SubPlayerData_Asset::OnRefresh().Raise(AssetId::Asset_Shield);
}

void RequestExecutor_GetPlunderHistory(PlayerData& player, const ReqPlunder&, const ResPlunderHistory& answer) {
    // An empty list is still applied; only a missing one is skipped.
    if (answer.logList) player.Get<SubPlayerData_GameInfo>().Apply_PlunderInfo(*answer.logList);
}
