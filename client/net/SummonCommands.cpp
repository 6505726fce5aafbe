/*
 * Keeps the next reset time of the dragon summons from the server's answer in the player's game
 * info.
 */
#include "client/net/SummonCommands.h"

#include "client/data/player/SubPlayerData_GameInfo.h"

void RequestExecutor_SummonDragonInfo(PlayerData& player, const ReqCommon&, const ResDragonSummonInfo& answer) {
    player.Get<SubPlayerData_GameInfo>().SetSummonDragonNextResetTime(answer.nextResetAtMsUtc);
}
