/*
 * Turns the first finger's touches into picking up, moving and dropping dragons. Each frame of a
 * working stage, OnFrame first serves what events have put off through flags, then hands the
 * finger to Follow. The handler of its touch phase moves the dragon and returns a Wish, which
 * Follow carries out with the drop before the pick. A dragon under a finger or a twin under a
 * dragon is sought twice: by distance on the field, then by overlap as the camera sees it. The
 * selection is kept as a uid and a character id, so that it outlives the actor and can pass to its
 * twin when a stage changes.
 */
#include "client/battle/field/CompBattleDrag.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGameCamera.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/CompBattleUISelectedCharViewer.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/Figure.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Camera.h"

// How touches select, move and drop a dragon.

COMPONENT(CompBattleDrag);

namespace {

constexpr float kHoldTime = 0.8f;  // seconds that a finger rests on a dragon
constexpr char kPoolLabel[] = "CompBattleDrag";

// Asks only for the frontmost object under the finger and whether that lies within one of the two
// in-game canvases. A layer without a canvas counts as a miss.
bool IsOnFloatingControl(const FingerInput& finger) {
    const Ref<GameObject> front = Input::FrontAt(finger.currentPoint);
    return front && std::ranges::any_of(std::array{LayerType::InGameGUI, LayerType::InGameGUI2}, [&](LayerType layer) {
               const Ref<Canvas> canvas = JInGameGUICanvas::Instance()->Get_Canvas_ByLayer(layer);
               return canvas && front->IsWithin(canvas->Object());
           });
}

/// What the player sees of a dragon, which looks about as broad as it is high, or of a finger. In metres of his view.
struct Outline {
    Vector2 middle;
    float radius;

    // Depth is dropped by projecting the place on the camera's right and up axes, so two things
    // overlap here when they do so on the screen, however far apart they stand. A place is at the
    // feet, hence the middle goes up by the radius: a dragon 2 high gets radius 1 and a middle 1
    // above its feet. A finger has no height and stays a point.
    explicit Outline(Vector3 place, float height = 0) : radius(height / 2) {
        const Sight sight = JTouchInput::Instance()->raycastCamera->Sees();
        middle = {Dot(place, sight.right), Dot(place, sight.up) + radius};
    }
    explicit Outline(const CompActor& dragon) : Outline(dragon.Object().Position(), HeightOf(dragon)) {}

    /// Negative where they overlap.
    float GapTo(const Outline& other) const { return Distance(middle, other.middle) - radius - other.radius; }

private:
    // Without a figure the height is 0, so the dragon shrinks to a point at its feet, which a
    // finger, a point as well, can't overlap.
    static float HeightOf(const CompActor& dragon) {
        const auto figure = dragon.Object().GetComponentInChildren<Figure>();
        return figure ? figure->Height() / Sight::kUnitsPerMetre * dragon.Object().Scale().y : 0;
    }
};

/// Whom of those that fit it overlaps most.
template <class Fits> CompActor* Touched(const Outline& outline, Fits fits) {
    CompActor* touched = nullptr;
    // Starting at 0 lets only negative gaps win, so nothing is returned unless something overlaps.
    // Actors that don't fit get 0 and fall out by the same test. Of gaps -0.2 and -0.5 the second
    // wins; of equal ones the first found stays.
    float least = 0;
    for (CompActor* actor : CompActor::Enabled()) {
        const float gap = fits(*actor) ? Outline(*actor).GapTo(outline) : 0;
        if (gap >= least) continue;
        least = gap;
        touched = actor;
    }
    return touched;
}

/// An empty id means any character. Clones are no dragons of the player's own.
bool IsMergeable(const CompActor& actor, std::string_view characterId) {
    // One that is still appearing, or that has already gone into a merge, is no twin either.
    return (characterId.empty() || actor.GetPartyMember()->characterId == characterId) &&
           !actor.GetPartyMember()->master && actor.AliveStatus() != AliveStatus::Appearing &&
           actor.disappearedReasonType != DisappearedReasonType::Combined;
}

}  // namespace

void CompBattleDrag::OnAwake() {
    // The flag is ignored: a window that closes drops the selection just as one that opens does. A
    // heal drops it too.
    if (const auto windows = CompGUIWindowManager::Instance())
        windows->OnShowStateChanged.Add(this, [this](bool) { Clear_Selected(); });
    MyPlayerData().Get<SubPlayerData_Character>().OnHealed.Add(this, [this](const auto&) { Clear_Selected(); });
}

void CompBattleDrag::OnBattleAwake() {
    // May be null, which is why MoveTo and HideOverCover test it before use.
    _compBattleGameCamera = GetComponent<CompBattleGameCamera>();
    for (const std::string_view pool : {ResourceManager::GetPoolName_GUIInGameCombinedTarget(),
                                        ResourceManager::GetPoolName_GUIInGameDragonDetail()}) {
        JPool::Instance()->Create_Pool(pool, 1, {}, kPoolLabel);
    }
}

void CompBattleDrag::OnFrame() {
    // Until the stage works the flags below stay raised, so a postponed request waits and isn't
    // lost.
    if (!Battle()->IsStageWorking()) return;
    // The exchange lowers the flag as it is read, so one event leads to one attempt, even if no
    // twin is found.
    if (std::exchange(_isTakingOver, false)) TakeOverSelection();
    if (std::exchange(isReservedDespawnViewer, false)) Clear_Selected();
    if (const FingerInput* finger = JTouchInput::Instance()->Get_FirstFingerInput()) return Follow(*finger);
    // With no finger down, a selection that lives only as long as the touch must end here,
    // whatever phase the touch was last seen in. Where a tap selects, it stays and only the marks
    // over the twins go.
    if (IsAnySelected() && !viewCharDetailImmediate) Clear_Selected();
    Despawn_CombineTarget();
}

void CompBattleDrag::Follow(const FingerInput& finger) {
    // Has to be noted before the wish is carried out: NoteReselection asks whether something was
    // selected when the finger came down, and the drop below would already have emptied it.
    lastClickIsEmpty = !IsAnySelected();
    const Wish wish = OnFinger(finger);
    if (finger.touchPhase != TouchPhase::Ended) Push_TouchPhase(finger.touchPhase);
    if (wish.drop) Clear_Selected();
    if (wish.pick) Select_CompDraggable(*wish.pick, finger.currentRayhitPosition, true);
    // The history is cleared after the pick, not before, because NoteReselection still asks
    // HasDragged about the touch that came before this one.
    if (finger.touchPhase == TouchPhase::Began) touchPhaseHistoryDic.clear();
    // TakeOverSelection falls back on this place when no finger holds a dragon as a new stage
    // begins.
    lastInputInfo = finger;
}

CompBattleDrag::Wish CompBattleDrag::OnFinger(const FingerInput& finger) {
    switch (finger.touchPhase) {
        case TouchPhase::Began: return OnBegan(finger);
        case TouchPhase::Moved: OnMoved(finger); break;
        case TouchPhase::Stationary: OnStationary(finger); break;
        case TouchPhase::Ended: return OnEnded(finger);
        case TouchPhase::Canceled: break;
    }
    return {};
}

// With nothing selected the finger simply picks. Where a selection needs the finger to stay down,
// a second beginning changes nothing. Where a tap selects, the old one is dropped and whatever is
// under the finger picked, perhaps the same dragon again or nobody; but a touch on a floating
// control while the selected dragon is unhealthy leaves the selection as it is.
CompBattleDrag::Wish CompBattleDrag::OnBegan(const FingerInput& finger) {
    if (!IsAnySelected()) return {.pick = PickCompDraggable(finger)};
    if (!viewCharDetailImmediate) return {};
    const CompActor* selected = Selected();
    showedRecoveryUI = selected && !selected->GetPartyMember()->IsHealthy() && IsOnFloatingControl(finger);
    if (showedRecoveryUI) return {};
    return {.drop = true, .pick = PickCompDraggable(finger)};
}

CompBattleDrag::Wish CompBattleDrag::OnEnded(const FingerInput& finger) {
    if (!IsAnySelected()) {
        touchPhaseHistoryDic.clear();
        return {};
    }
    Wish wish{.drop = !viewCharDetailImmediate};
    CompActor* dragged = Selected();
    if (!dragged || showedRecoveryUI) return wish;
    // The final place is handed on before the move is stopped, and the search for a twin comes
    // last, since it goes by where the dragon is then.
    MoveTo(finger);
    dragged->GetComponent<CompDraggable>()->Stop_MoveToTarget();
    const bool isTappedAgain = isSelectSameCompActor && !HasDragged();
    // The search stands first so that it runs in any case, even if the selection ends anyway.
    // Where a tap selects, the first tap on a dragon keeps it selected; the second finds
    // isSelectSameCompActor set and no drag, and lets it go.
    wish.drop |= LookForTwin(*dragged, finger.isDragging) || isTappedAgain;
    return wish;
}

void CompBattleDrag::OnStationary(const FingerInput& finger) {
    if (!Selected() || showedRecoveryUI) return;
    _selectedCompDraggable_AccumTime += Time::Delta();
    MoveTo(finger);
    // The time must exceed 0.8 s: with frames of 0.25 s the fourth one, at 1.0 s, shows the
    // detail. The done flag then keeps it from being raised again each frame.
    if (!_selectedCompActor_InvokeHoldEvent_Done && _selectedCompDraggable_AccumTime > kHoldTime &&
        !viewCharDetailImmediate)
        ShowBattleDragonDetail(_selectedCompActorUid);
}

void CompBattleDrag::OnMoved(const FingerInput& finger) {
    if (!IsAnySelected()) return;
    // A move starts the wait anew, and EndHold lowers the done flag, so resting again later raises
    // a new hold.
    _selectedCompDraggable_AccumTime = 0;
    EndHold();
    HideOverCover();
    if (Selected() && !showedRecoveryUI) MoveTo(finger);
}

/// A common dragon sticks to the finger, a great one follows at its own speed.
void CompBattleDrag::MoveTo(const FingerInput& finger) {
    // Callers must have checked that Selected() isn't null.
    CompActor& dragged = *Selected();
    if (!_compBattleGameCamera) return;
    // The offset keeps the grip. A dragon at x 5 that was taken at x 4 has offset 1, so when the
    // finger meets the field at x 6 it goes to 7 and doesn't jump under the finger.
    _compBattleGameCamera->Set_CompDraggablePositionInScreen(
        dragged, finger.currentRayhitPosition + _selectedPosOffset,
        dragged.GetPartyMember()->CharacterType() == CharacterType::Common);
}

/// Within reach of its feet, or else wherever the player has seen it touch the other one.
bool CompBattleDrag::LookForTwin(const CompActor& dragged, bool wasMoved) const {
    const PartyMember& member = *dragged.GetPartyMember();
    if (member.CharacterType() != CharacterType::Common) return false;
    const ActorUid uid = dragged.CompActorUid();
    std::optional<ActorUid> twin = Find_CommonCompActor_InDistance(
        member.characterId, dragged.Object().Position(), dragged.GetComponent<CompDraggable>()->Radius(), uid);
    // Overlap in view counts only after a drag. Otherwise a mere tap on a dragon that stands in
    // front of its twin would merge the two.
    if (!twin && wasMoved) {
        const CompActor* touched = Touched(Outline(dragged), [&](const CompActor& other) {
            return &other != &dragged && IsMergeable(other, member.characterId);
        });
        if (touched) twin = touched->CompActorUid();
    }
    if (twin) OnCompActorOverlapedByDrag.Raise(uid, *twin);
    return twin.has_value();
}

Ref<CompDraggable> CompBattleDrag::PickCompDraggable(const FingerInput& finger) const {
    if (!finger.isRayhit || CompBattleUIMenu::IsFieldCovered()) return nullptr;
    const Vector3 place = finger.currentRayhitPosition;
    // What stands near the touched spot of the field goes first; only if there is none does the
    // finger count as touching a body, whose feet may be farther off. Both searches leave out the
    // uncommon ones while these are blocked.
    if (const auto nearest = CompDraggable::Find_ClosestCompDraggable_InRadius(place, blockDragUncommon))
        return nearest;
    const CompActor* touched = Touched(Outline(place), [this](const CompActor& actor) {
        const auto draggable = actor.GetComponent<CompDraggable>();
        const bool isBlocked = blockDragUncommon && actor.GetPartyMember()->CharacterType() == CharacterType::Uncommon;
        return draggable && draggable->IsEnabled() && !isBlocked;
    });
    return touched ? touched->GetComponent<CompDraggable>() : nullptr;
}

std::optional<ActorUid> CompBattleDrag::Find_CommonCompActor_InDistance(std::string_view characterId, Vector3 from,
                                                                        float distance, ActorUid exclude) {
    std::optional<ActorUid> nearest;
    for (const CompActor* actor : CompActor::Enabled()) {
        if (actor->CompActorUid() == exclude || !IsMergeable(*actor, characterId)) continue;
        const float away = Distance(actor->Object().Position(), from);
        if (away >= distance) continue;
        // The limit shrinks to the best found so far: from 3, a dragon at 2 is taken and lowers it
        // to 2, after which one at 2.5 is passed over. One exactly at the limit doesn't count.
        distance = away;
        nearest = actor->CompActorUid();
    }
    return nearest;
}

/// A phase equal to the last one that was ever noted is not noted again.
void CompBattleDrag::Push_TouchPhase(TouchPhase phase) {
    if (lastTouchHistoryItem == phase) return;
    touchPhaseHistoryDic.Add(phase);
    lastTouchHistoryItem = phase;
}

// The battle

void CompBattleDrag::OnStagePlayBeforeFadeIn(bool) {
    HideOverCover(0);
    _isTakingOver = true;  // the party comes after this event
}

/// A dragon that was held while the stage changed goes on as its twin of the new one.
void CompBattleDrag::TakeOverSelection() {
    const FingerInput* finger = JTouchInput::Instance()->Get_FirstFingerInput();
    // A touch in its first frame isn't held yet, as Follow picks for it in the same frame, and one
    // that has ended holds nothing.
    const bool isHeld =
        finger && (finger->touchPhase == TouchPhase::Moved || finger->touchPhase == TouchPhase::Stationary);
    if (!isHeld && !(viewCharDetailImmediate && lastInputInfo)) return;
    const Vector3 place = (isHeld ? *finger : *lastInputInfo).currentRayhitPosition;
    // The new party is matched by character, not by uid. Clear_Selected has moved the id here; if
    // nobody was selected at its last call the id is empty and nothing is taken over.
    CompActor* twin =
        _prevSelectedCharacterId.empty() ? nullptr : CompActor::Find_ClosestCompActor(_prevSelectedCharacterId, place);
    const auto draggable = twin ? twin->GetComponent<CompDraggable>() : nullptr;
    if (!draggable) return;
    draggable->SetEnabled(true);
    // Marks over the twins appear only if a finger really holds the dragon.
    Select_CompDraggable(*draggable, place, isHeld);
}

void CompBattleDrag::OnCompActorDeath(ActorUid actor) {
    // Death only hides the cover. The selection itself goes when the actor despawns.
    if (actor == _selectedCompActorUid) HideOverCover();
}

void CompBattleDrag::OnCompActorSpawned(CompActor& actor) {
    const FingerInput* finger = JTouchInput::Instance()->Get_FirstFingerInput();
    // A touch that has just begun is left out, because its own selection marks all twins through
    // Spawn_CombineTarget. This is for those that join during a drag.
    if (!finger || finger->touchPhase == TouchPhase::Began || finger->IsLifted()) return;
    if (actor.GetPartyMember()->CharacterType() == CharacterType::Common && IsAnySelected() &&
        IsSpawnCombineTarget(actor, ActorUid::None))
        MarkAsTwin(actor);
}

void CompBattleDrag::OnCompActorDespawn(CompActor& actor) {
    // Only noted here; OnFrame clears the selection on its next run. A mark over the dragon, on
    // the other hand, is released at once, so that none hangs over an actor that is gone.
    if (actor.CompActorUid() == _selectedCompActorUid) isReservedDespawnViewer = true;
    const auto marked =
        std::ranges::find(combineTargetInfoList, actor.CompActorUid(), &CombineTargetInfo::targetCompActor);
    if (marked == combineTargetInfoList.end()) return;
    marked->combineTarget.Release();
    combineTargetInfoList.erase(marked);
}
