/*
 * Swaps merged dragons for their results on the field. ReplaceMerged picks the actors that leave
 * through IsMergeable, brings the new dragons in through EnterNewborn at the old positions, and
 * only then sends the old ones off through LeaveForMerge. These helpers keep no state of their
 * own; the changes go to the actors and the battle controller.
 */
#include "client/battle/merge/MergedDragons.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"

void LeaveForMerge(CompActor& dragon, Vector3 place, float seconds) {
    // Reason, target and duration are written first, so they are in place when the status changes
    // below.
    dragon.disappearedReasonType = DisappearedReasonType::Combined;
    dragon.disappearingByCombinedTargetPosition = place;
    dragon.disappearingDuration = seconds;
    // This shared pointer keeps the member alive until its removal from the party is done.
    const std::shared_ptr<PartyMember> member = dragon.GetPartyMember();
    const AliveStatus status = dragon.AliveStatus();
    // In a state below Disappearing other than Alive, the dragon keeps that state, yet it still
    // leaves the party.
    if (status == AliveStatus::Alive || status >= AliveStatus::Disappearing)
        dragon.SetAliveStatus(AliveStatus::Disappearing);
    CompBattleController::Instance()->Remove_GoodAllyPartyMember(*member);
}

ActorRef EnterNewborn(const DataCharacter* dragon, Vector3 place, bool joinsParty, bool isNew, bool isAnnounced) {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!dragon || !battle) return nullptr;
    const Ref<CompActor> actor = battle->EnterBattleDragon({.dataCharacter = dragon,
                                                            .spawnPosition = place,
                                                            .isEnterBattle = joinsParty,
                                                            .isNewChar = isNew,
                                                            .showPopAlwaysForUncommon = true,
                                                            .showPopupIfPossible = isAnnounced});
    if (!actor || actor->CompActorUid() == ActorUid::None) return nullptr;  // between two stages nobody stays
    actor->Show_CombineEffect();
    return *actor;
}

bool IsMergeable(const CompActor& actor, bool checkAppear) {
    return actor.GetPartyMember()->myAlly != AllyFlagsType::Evil && actor.IsMergeEnable(checkAppear);
}

void ReplaceMerged(const std::vector<DragonGachaResult>& results) {
    size_t used = 0;
    // Two old dragons go for each new one: counts of 3 and 1 use 2 * 3 + 2 * 1 = 8. A negative
    // count adds nothing.
    for (const DragonGachaResult& result : results) used += 2 * size_t(std::max(result.count, 0));
    std::vector<ActorRef> leaving;
    for (CompActor* actor : CompActor::Enabled()) {
        if (leaving.size() < used && IsMergeable(*actor, true)) leaving.emplace_back(actor);
    }
    const SubPlayerData_Character& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    for (size_t i = 0; i < results.size(); ++i) {
        const DataEvolutionSet* line = dragons.Get_DataEvolutionSet(results[i].evoSetId);
        // The old dragons are still in place here, so their positions can be read. With 8 leaving
        // and 2 results, the first two give the places; a result beyond the list gets a free place
        // instead.
        const Vector3 place = i < leaving.size()
                                  ? leaving[i]->Object().Position()
                                  : CompBattleGoodPartySpawn::GetFreePos(CompBattleGoodPartySpawn::kLowerHalf);
        if (line) EnterNewborn(line->MajorDataCharacter(), place, results[i].isEnter, results[i].isNew);
    }
    for (const ActorRef& dragon : leaving) {
        if (dragon) LeaveForMerge(*dragon, dragon->Object().Position(), 0);
    }
}
