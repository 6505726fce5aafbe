#include "client/net/commands/DragonCommands.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"

/// When the server knows of too few for it, those beyond leave the field, so that they aren't merged again and again.
void RequestExecutor_DragonCombine(PlayerData& player, const ReqDragonMerge& request, const ResDragonMerge& answer) {
    SubPlayerData_Character& dragons = player.Get<SubPlayerData_Character>();
    if (answer.deckInfo) dragons.Apply_Save_Team(*answer.deckInfo, false, false);
    DataEvolutionSet* merged = dragons.Get_DataEvolutionSet(request.evoSetId);
    if (answer.GetResult() != eStatus::NotEnough || !merged) return;
    merged->Apply_Remove_Count(merged->count - (2 * request.count - 1));
    if (const auto battle = CompBattleController_Main::Instance()) battle->LimitFieldUnCommon09(merged->count);
}

void RequestExecutor_DragonEggOpen(PlayerData& player, const ReqDragonEggOpen& request,
                                   const ResDragonEggOpen& answer) {
    player.Get<SubPlayerData_DragonEgg>().RemoveEgg(answer.dragonEggRemoveId, false);
    if (request.fakeEgg) player.Get<SubPlayerData_GameInfo>().RemoveFakeEgg();
    if (answer.deckInfo) player.Get<SubPlayerData_Character>().Apply_Save_Team(*answer.deckInfo, false, false);
}

/// What the field shows follows what the server has healed.
void RequestExecutor_DragonHeal(PlayerData&, const ReqDragonHeal&, const ResHealDragon& answer) {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!battle || !answer.healedDragonList) return;
    const Ref<CompBattleController_Main> mainMode = battle.As<CompBattleController_Main>();
    if (mainMode) mainMode->ReflashAllyDragon(eReason::Recovery, &*answer.healedDragonList);
    if (const auto drag = battle->GetComponent<CompBattleDrag>()) drag->Clear_Selected();
    for (const DragonInfo& healed : *answer.healedDragonList) {
        CompActor* actor = CompActor::Find_CompActor(healed.evoSetId);
        if (!actor) continue;
        if (mainMode && mainMode->IsSummonBoss()) mainMode->SetDragonHpBars(*actor);
        int64_t& label = actor->GetPartyMember()->JpoDragonDetailId;
        if (label != JPoolObject::kNoId) JPool::Instance()->Despawn(std::exchange(label, JPoolObject::kNoId));
    }
}
