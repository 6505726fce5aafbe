/*
 * Passes the next reset time of a summon answer to the player's game info.
 */
#include "client/net/commands/SummonCommands.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"

void RequestExecutor_SummonDragonInfo(PlayerData& player, const ReqCommon&, const ResDragonSummonInfo& answer) {
    player.Get<SubPlayerData_GameInfo>().SetSummonDragonNextResetTime(answer.nextResetAtMsUtc);
}
