/*
 * Keeps the state of the selected dragon and tells the rest of the battle about it.
 * Select_CompDraggable stores uid, character and grip, raises the actor's layer, sends the event
 * and marks the twins; Clear_Selected undoes this and leaves the previous uid and character behind
 * for later comparison. Resting on a dragon raises a hold, which EndHold closes exactly once.
 * Actors are looked up by uid each time, since they can vanish between two calls. The layer is the
 * last thing to go back, in a routine that waits for the cover.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/battle/CompBattleUISelectedCharViewer.h"

// Which dragon is selected, and what shows it.

namespace {

// Does nothing for a dead dragon, so no pose replaces what it shows in death.
void Pose(const CompActor& dragon, std::string_view clip) {
    if (dragon.IsAlive() && dragon.AnimationController()) dragon.AnimationController()->Play(clip);
}

/// Unless it does something else by now.
void EndPose(const CompActor& dragon, std::string_view clip) {
    if (dragon.AnimationController() && dragon.AnimationController()->IsPlayingState(clip))
        Pose(dragon, QVCompController::idleAnimHash);
}

}  // namespace

// Can be null while IsAnySelected is still true, namely when the actor is gone but its uid hasn't
// been cleared yet.
CompActor* CompBattleDrag::Selected() const { return CompActor::Get_CompActor(_selectedCompActorUid); }

void CompBattleDrag::Select_CompDraggable(CompDraggable& draggable, Vector3 rayHitPosition, bool spawnCombineTarget) {
    const auto actor = draggable.GetComponent<CompActor>();
    if (!actor) return;
    draggable.isDragging = true;
    // Reached when one is selected over another without Clear_Selected in between. The earlier
    // dragon's end is reported before the new one's beginning.
    if (CompActor* previous = Selected(); previous && previous != actor.Get()) {
        previous->SetIsDefaultLayer(true);
        Battle()->Invoke_OnCompActorSelected(*previous, false);
    }
    actor->SetIsDefaultLayer(false);
    _selectedCompActorUid = actor->CompActorUid();
    NoteReselection(_selectedCompActorUid == _prevSelectedCompActorUid);

    actor->isSelected = actor->useLayerChangeOnHit = true;
    _selectedCharacterId = actor->GetPartyMember()->characterId;
    _selectedCompDraggable_AccumTime = 0;
    _selectedCompActor_InvokeHoldEvent_Done = false;
    // Taken once at the pick; MoveTo adds it to each later place of the finger.
    _selectedPosOffset = actor->Object().Position() - rayHitPosition;
    if (!viewCharDetailImmediate) Pose(*actor, QVCompController::heldAniHash);  // where a tap selects, it fights on
    Battle()->Invoke_OnCompActorSelected(*actor, true);
    // Comes after the uid and character id are stored, because the search for twins reads both.
    if (spawnCombineTarget) Spawn_CombineTarget();
    if (viewCharDetailImmediate) ShowBattleDragonDetail(_selectedCompActorUid);
}

/// The touches of a selection that is repeated count on.
void CompBattleDrag::NoteReselection(bool isSame) {
    // Tells whether a touch has met the dragon that was selected already. First tap: nothing was
    // selected, so false. Second tap on the same one: true, and its end lets the dragon go. If the
    // second touch dragged it instead, it stays selected, and HasDragged, still speaking of that
    // touch, makes the next tap count as a repeat again.
    isSelectSameCompActor = !lastClickIsEmpty && isSame && (!isSelectSameCompActor || HasDragged());
    if (!isSelectSameCompActor) touchPhaseHistoryDic.clear();
}

void CompBattleDrag::Clear_Selected() {
    if (!Battle()) return;
    _dragonDetail.Release();
    if (selectedCharViewer) selectedCharViewer->CloseViewer();
    // Overwritten even if nobody is selected, in which case it becomes None and the next pick is
    // no repeat.
    _prevSelectedCompActorUid = _selectedCompActorUid;
    if (IsAnySelected()) {
        CompActor* selected = Selected();
        if (selected) PutDown(*selected);
        for (CompActor* actor : CompActor::Enabled()) actor->EndLiftOnHit();
        // Must run before the uid is reset, since the event passes it on.
        EndHold();
        _selectedCompActorUid = ActorUid::None;
        // Sent after the reset, so a listener that asks SelectedCompActorUid already gets None.
        if (selected) Battle()->Invoke_OnCompActorSelected(*selected, false);
    }
    // The exchange both empties the current id and keeps it for TakeOverSelection.
    _prevSelectedCharacterId = std::exchange(_selectedCharacterId, {});
    _selectedPosOffset = {};
    _selectedCompDraggable_AccumTime = 0;
    HideOverCover();
    Despawn_CombineTarget();
    // Gets the previous uid, as the current one is None by now.
    StartRoutine(CR_SetDefaultLayerWhenHideCoverDone(_prevSelectedCompActorUid));
}

void CompBattleDrag::PutDown(CompActor& actor) {
    if (const auto draggable = actor.GetComponent<CompDraggable>()) draggable->isDragging = false;
    // The layer is left as it is; putting it back while the cover still shows would make the
    // dragon sink behind it.
    actor.isSelected = actor.useLayerChangeOnHit = false;
    EndPose(actor, QVCompController::heldAniHash);
}

void CompBattleDrag::PutAllDown() {
    // On these changes of stage the player's side gets its layer back at once and doesn't wait for
    // the cover.
    for (CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->myAlly == AllyFlagsType::Good) actor->SetIsDefaultLayer(true);
    }
    Clear_Selected();
}

// Resting on a dragon

void CompBattleDrag::ShowBattleDragonDetail(ActorUid uid) {
    if (!CompBattleController_Main::Instance()) return;
    if (viewCharDetailImmediate && selectedCharViewer && UserSettings::useShowBattleCharThumbnail.Value()) {
        selectedCharViewer->selectedDataCharacter =
            MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(_selectedCharacterId);
        selectedCharViewer->OpenViewer();
    }
    // Set before the label is decided on, so that the hold counts and is later ended even if no
    // label appears.
    _selectedCompActor_InvokeHoldEvent_Done = true;
    OnCompActorHold.Raise(uid);
    CompActor* actor = CompActor::Get_CompActor(uid);
    const auto machine = GetComponent<CompBattleEggSpawn>();
    const bool isLeaving = machine && machine->ReservedModeId == ModeId::Raid;
    // A label that is still up from an earlier rest in the same selection is kept, because a move
    // ends the hold but only Clear_Selected releases the label. None appears if the machine is
    // about to leave for a raid or the dragon isn't healthy.
    if (_dragonDetail || isLeaving || !actor || !actor->GetPartyMember()->IsHealthy()) return;
    _dragonDetail = FxRef(CompBattleController::ShowDragonLabel(*actor, DragonLabelState::Normal, true));
}

void CompBattleDrag::EndHold() {
    // An unhold is raised only if a hold went before it, so repeated calls, as from each moved
    // frame, do no harm.
    if (std::exchange(_selectedCompActor_InvokeHoldEvent_Done, false)) OnCompActorUnHold.Raise(_selectedCompActorUid);
}

void CompBattleDrag::HideOverCover(float duration) const {
    if (_compBattleGameCamera) _compBattleGameCamera->Hide_InGameOverCover(duration);
}

/// Who was above the cover stays there until that has gone, unless it comes back.
Routine CompBattleDrag::CR_SetDefaultLayerWhenHideCoverDone(ActorUid uid) {
    const auto camera = _compBattleGameCamera.As<CompBattleGameCamera_SkyAndGround>();
    const Ref<CompSkyFieldCamera> field = camera ? camera->SkyFieldCamera() : nullptr;
    if (!field) co_return;
    // The start time tells one showing of the cover from the next: if it changes while this waits,
    // the cover has come back and waiting for the old one ends.
    const double shown = field->InGameOverCoverShowStartedTime();
    // The field camera is tested in each round, as it may go while the routine sleeps.
    while (field && !field->IsHide_InGameOverCover_Done() && field->InGameOverCoverShowStartedTime() == shown)
        co_await NextFrame();
    CompActor* actor = CompActor::Get_CompActor(uid);
    // Looked up only now, since the actor may have despawned meanwhile. If the same dragon was
    // picked again during the fade, it has to stay above the cover.
    if (actor && uid != _selectedCompActorUid) actor->SetIsDefaultLayer(true);
}

// The marks over its twins

bool CompBattleDrag::IsSpawnCombineTarget(const CompActor& actor, ActorUid exclude) const {
    const PartyMember& member = *actor.GetPartyMember();
    return actor.CompActorUid() != exclude && member.characterId == _selectedCharacterId && !member.master;
}

void CompBattleDrag::Spawn_CombineTarget() {
    const CompActor* selected = Selected();
    // Only common dragons get marks, the same condition under which LookForTwin seeks a twin on
    // release.
    if (!selected || selected->GetPartyMember()->CharacterType() != CharacterType::Common) return;
    for (CompActor* actor : CompActor::Enabled()) {
        if (IsSpawnCombineTarget(*actor, _selectedCompActorUid)) MarkAsTwin(*actor);
    }
}

void CompBattleDrag::MarkAsTwin(CompActor& actor) {
    const Ref<JPoolObject> mark = JPool::Instance()->Spawn(ResourceManager::GetPoolName_GUIInGameCombinedTarget());
    // With no mark from the pool the dragon isn't listed and doesn't pose, so nothing is left to
    // undo.
    if (!mark) return;
    mark->GetComponent<JUI_WorldToCanvasCoord>()->Init(actor.Object(), {},
                                                       JInGameGUICanvas::InGameGUILayerType::InGameGUI2);
    // A uid is stored, not the actor, so the list stays valid if the twin despawns during the
    // drag.
    combineTargetInfoList.push_back({FxRef(mark), actor.CompActorUid()});
    Pose(actor, QVCompController::winAniHash);
}

void CompBattleDrag::Despawn_CombineTarget() {
    for (CombineTargetInfo& info : combineTargetInfoList) {
        info.combineTarget.Release();
        // The mark is released in any case, the pose ended only if the twin still exists.
        if (const CompActor* twin = CompActor::Get_CompActor(info.targetCompActor))
            EndPose(*twin, QVCompController::winAniHash);
    }
    combineTargetInfoList.clear();
}
