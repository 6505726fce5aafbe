#include "client/battle/merge/MergedDragons.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/control/CompBattleController.h"

void LeaveForMerge(CompActor& dragon, Vector3 place, float seconds) {
    dragon.disappearedReasonType = DisappearedReasonType::Combined;
    dragon.disappearingByCombinedTargetPosition = place;
    dragon.disappearingDuration = seconds;
    const std::shared_ptr<PartyMember> member = dragon.GetPartyMember();
    const AliveStatus status = dragon.AliveStatus();
    if (status == AliveStatus::Alive || status >= AliveStatus::Disappearing)
        dragon.SetAliveStatus(AliveStatus::Disappearing);
    CompBattleController::Instance()->Remove_GoodAllyPartyMember(*member);
}

ActorRef EnterNewborn(const DataCharacter* dragon, Vector3 place, bool joinsParty, bool isNew) {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!dragon || !battle) return nullptr;
    const Ref<CompActor> actor = battle->EnterBattleDragon({.dataCharacter = dragon,
                                                            .spawnPosition = place,
                                                            .isEnterBattle = joinsParty,
                                                            .isNewChar = isNew,
                                                            .showPopAlwaysForUncommon = true});
    if (!actor || actor->CompActorUid() == ActorUid::None) return nullptr;  // between two stages nobody stays
    actor->Show_CombineEffect();
    return *actor;
}
