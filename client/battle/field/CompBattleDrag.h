#pragma once

#include <optional>

#include "client/DOduradira/Services/FingerInput.h"
#include "client/battle/actors/ActorUid.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/control/BattleListener.h"
#include "client/battle/field/CompDraggable.h"
#include "engine/values/OrderedSet.h"

class CompBattleGameCamera;
class CompBattleUISelectedCharViewer;

/// Lets the player pick up his dragons with the first finger. Who rests on one sees more about it, and a common dragon
/// that is dropped on its twin starts a merge. The controller's object has one.
class CompBattleDrag : public BattleListener<BattleEventOrder::kFieldHelpers>,
                       public IBattleControllerEvent_OnAwake,
                       public IBattleControllerEvent_OnBeforeStageDespawnAll,
                       public IBattleControllerEvent_OnStagePlayBeforeFadeIn,
                       public IBattleControllerEvent_OnWindowShowStateChanged,
                       public IBattleControllerEvent_OnCompActorDeath,
                       public IBattleControllerEvent_OnStageToRush,
                       public IBattleControllerEvent_OnStageToComeback,
                       public IBattleControllerEvent_OnCompActorDespawn,
                       public IBattleControllerEvent_OnCompActorSpawned {
public:
    // The controller passes them on.
    Event<ActorUid, ActorUid> OnCompActorOverlapedByDrag;  // the dragged one, its twin
    Event<ActorUid> OnCompActorHold, OnCompActorUnHold;

    ActorUid SelectedCompActorUid() const { return _selectedCompActorUid; }
    /// Since the touch began.
    bool HasDragged() const { return touchPhaseHistoryDic.Contains(TouchPhase::Moved); }

    void Clear_Selected();
    void Select_CompDraggable(CompDraggable& draggable, Vector3 rayHitPosition, bool spawnCombineTarget);
    /// None below a window or popup, but for the chat, beside which the field is in reach.
    Ref<CompDraggable> PickCompDraggable(const FingerInput& finger) const;

    /// The nearest one that could merge. An empty id means any character.
    static std::optional<ActorUid> Find_CommonCompActor_InDistance(std::string_view characterId, Vector3 from,
                                                                   float distance, ActorUid exclude);

    void OnBattleAwake() override;
    void OnBeforeStageDespawnAll() override { Clear_Selected(); }
    void OnStagePlayBeforeFadeIn(bool changeGround) override;
    void OnWindowShowStateChanged(bool) override {}  // it hears the windows themselves
    void OnCompActorDeath(ActorUid actor) override;
    void OnStageToRush() override { PutAllDown(); }
    void OnStageToComeback() override { PutAllDown(); }
    void OnCompActorDespawn(CompActor& actor) override;
    void OnCompActorSpawned(CompActor& actor) override;
    void OnAwake() override;
    void OnFrame() override;

private:
    /// The mark over a dragon that the dragged one could merge with.
    struct CombineTargetInfo {
        FxRef combineTarget;
        ActorUid targetCompActor;
    };
    /// What a frame's finger asks for, in this order.
    struct Wish {
        bool drop = false;
        Ref<CompDraggable> pick;
    };

    CompActor* Selected() const;
    bool IsAnySelected() const { return _selectedCompActorUid != ActorUid::None; }

    void Follow(const FingerInput& finger);
    Wish OnFinger(const FingerInput& finger);
    Wish OnBegan(const FingerInput& finger);
    Wish OnEnded(const FingerInput& finger);
    void OnStationary(const FingerInput& finger);
    void OnMoved(const FingerInput& finger);
    void MoveTo(const FingerInput& finger);
    bool LookForTwin(const CompActor& dragged, bool wasMoved) const;
    void Push_TouchPhase(TouchPhase phase);
    void NoteReselection(bool isSame);
    void TakeOverSelection();

    void ShowBattleDragonDetail(ActorUid actor);
    void EndHold();
    static void PutDown(CompActor& actor);
    void PutAllDown();
    void HideOverCover(float duration = 1) const;
    Routine CR_SetDefaultLayerWhenHideCoverDone(ActorUid actor);

    void Spawn_CombineTarget();
    void Despawn_CombineTarget();
    bool IsSpawnCombineTarget(const CompActor& actor, ActorUid exclude) const;
    void MarkAsTwin(CompActor& actor);

    Ref<CompBattleUISelectedCharViewer> selectedCharViewer;
    bool blockDragUncommon = false;
    bool viewCharDetailImmediate = false;  // a tap selects, and shows more at once; else as long as a finger is down

    Ref<CompBattleGameCamera> _compBattleGameCamera;
    ActorUid _selectedCompActorUid = ActorUid::None, _prevSelectedCompActorUid = ActorUid::None;
    std::string _selectedCharacterId, _prevSelectedCharacterId;
    Vector3 _selectedPosOffset;  // from where the finger has met the field
    float _selectedCompDraggable_AccumTime = 0;
    bool _selectedCompActor_InvokeHoldEvent_Done = false;
    std::vector<CombineTargetInfo> combineTargetInfoList;
    FxRef _dragonDetail;

    OrderedSet<TouchPhase> touchPhaseHistoryDic;
    std::optional<TouchPhase> lastTouchHistoryItem;
    std::optional<FingerInput> lastInputInfo;
    bool isSelectSameCompActor = false, lastClickIsEmpty = false;
    bool isReservedDespawnViewer = false;
    bool showedRecoveryUI = false;  // the touch belongs to the button that heals the selected dragon
    bool _isTakingOver = false;     // a stage has begun: the next frame finds the twin of who was selected

    FIELDS(CompBattleDrag, selectedCharViewer, blockDragUncommon, viewCharDetailImmediate);
};
