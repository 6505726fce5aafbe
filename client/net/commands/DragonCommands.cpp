/*
 * Applies the answers to merging, egg opening and healing to the player's stores. A deck that
 * comes along goes through Apply_Save_Team, and without one the team stays as it is.
 * OnHealRequested works the other way: it is an event, kept per world, for those who want to see a
 * heal request before it is sent.
 */
#include "client/net/commands/DragonCommands.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "engine/objects/PerWorld.h"

/// When the server knows of too few for it, those beyond leave the field, so that they aren't merged again and again.
void RequestExecutor_DragonCombine(PlayerData& player, const ReqDragonMerge& request, const ResDragonMerge& answer) {
    SubPlayerData_Character& dragons = player.Get<SubPlayerData_Character>();
    if (answer.deckInfo) dragons.Apply_Save_Team(*answer.deckInfo, false, false);
    DataEvolutionSet* merged = dragons.Get_DataEvolutionSet(request.evoSetId);
    if (answer.GetResult() != eStatus::NotEnough || !merged) return;
    // A merge of n takes 2n, so 2n - 1 may stay, one too few to ask for the same again. With a
    // request for 3 and 8 on the field, 8 - 5 = 3 leave and 5 stay.
    merged->Apply_Remove_Count(merged->count - (2 * request.count - 1));
    dragons.OnTooManyMerged.Raise(merged->count);
}

void RequestExecutor_DragonEggOpen(PlayerData& player, const ReqDragonEggOpen& request,
                                   const ResDragonEggOpen& answer) {
    player.Get<SubPlayerData_DragonEgg>().RemoveEgg(answer.dragonEggRemoveId, false);
    if (request.fakeEgg) player.Get<SubPlayerData_GameInfo>().RemoveFakeEgg();
    if (answer.deckInfo) player.Get<SubPlayerData_Character>().Apply_Save_Team(*answer.deckInfo, false, false);
}

static PerWorld<Event<ReqDragonHeal&>> onHealRequested;

const Event<ReqDragonHeal&>& OnHealRequested() { return *onHealRequested; }

void RequestExecutor_DragonHeal(PlayerData& player, const ReqDragonHeal&, const ResHealDragon& answer) {
    // A list that is empty but present is still raised.
    if (answer.healedDragonList) player.Get<SubPlayerData_Character>().OnHealed.Raise(*answer.healedDragonList);
}
