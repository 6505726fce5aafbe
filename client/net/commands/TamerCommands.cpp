/*
 * Applies the answers about tamers: a new level and the buff go to their stores, each only if
 * present.
 */
#include "client/net/commands/TamerCommands.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"

void RequestExecutor_TamerLevelup(PlayerData& player, const ReqTamerLevelUp&, const ResTamerLevelUp& answer) {
    if (const auto& tamer = answer.tamerInfo) {
        player.Get<SubPlayerData_GoddessCloth>().Apply_TamerInfo(tamer->tamerId, tamer->level);
    }
    // Independent of the tamer above: an answer may bring either, both or neither.
    if (answer.ingameBuff) player.Get<SubPlayerData_GameInfo>().Apply_InGameBuff(*answer.ingameBuff);
}

void RequestExecutor_TamerEquip(PlayerData& player, const ReqTamerEquip&, const ResTamerEquip& answer) {
    // Takes the tamer from the answer, not from the request, so the server's word decides.
    if (answer.user) player.Get<SubPlayerData_GoddessCloth>().Apply_Equip(answer.user->gameInfo.equipTamer);
}
