/*
 * Asks the battle controller to place one merged or hatched dragon, and plays the combine effect
 * on the actor that comes back. Callers get a reference that is empty without a dragon, a battle
 * or a usable actor.
 */
#include "client/battle/merge/EnterNewborn.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/control/CompBattleController.h"

ActorRef EnterNewborn(const DataCharacter* dragon, Vector3 place, bool joinsParty, bool isNew) {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!dragon || !battle) return nullptr;
    const Ref<CompActor> actor = battle->EnterBattleDragon({.dataCharacter = dragon,
                                                            .spawnPosition = place,
                                                            .isEnterBattle = joinsParty,
                                                            .isNewChar = isNew,
                                                            .showPopAlwaysForUncommon = true});
    // Must stay ahead of the effect: an actor without a uid becomes an empty result.
    if (!actor || actor->CompActorUid() == ActorUid::None) return nullptr;  // between two stages nobody stays
    actor->Show_CombineEffect();
    return *actor;
}
