#include "client/net/commands/DragonCommands.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"

void RequestExecutor_DragonCombine(PlayerData& player, const ReqDragonMerge&, const ResDragonMerge& answer) {
    if (answer.deckInfo) player.Get<SubPlayerData_Character>().Apply_Save_Team(*answer.deckInfo, false, false);
}

void RequestExecutor_DragonEggOpen(PlayerData& player, const ReqDragonEggOpen& request,
                                   const ResDragonEggOpen& answer) {
    player.Get<SubPlayerData_DragonEgg>().RemoveEgg(answer.dragonEggRemoveId, false);
    if (request.fakeEgg) player.Get<SubPlayerData_GameInfo>().RemoveFakeEgg();
    if (answer.deckInfo) player.Get<SubPlayerData_Character>().Apply_Save_Team(*answer.deckInfo, false, false);
}
