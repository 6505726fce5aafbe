/*
 * Lets the first finger pick up a draggable, carry it and put it down. Take starts a hold and
 * marks the object as dragged; OnFrame moves it and ends the hold.
 */
#include "client/reserve/battle/CompDrag.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/battle/field/CompDraggable.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompDrag);

namespace {

PerWorld<Ref<CompDrag>> drag;

}  // namespace

// Gives the one that awoke last in the current world.
Ref<CompDrag> CompDrag::Instance() { return *drag; }
void CompDrag::OnAwake() { *drag = this; }

void CompDrag::OnFrame() {
    const FingerInput* finger = JTouchInput::Instance()->Get_FirstFingerInput();
    if (!finger) return;
    const Vector3 place = finger->currentRayhitPosition;
    // A new pick needs empty hands and a touch that just began.
    if (!currentCompDraggable) {
        if (finger->touchPhase == TouchPhase::Began)
            Take(CompDraggable::Find_ClosestCompDraggable_InRadius(place, false), place);
    } else if (finger->touchPhase == TouchPhase::Ended) {  // As designed: a cancelled touch keeps it held
        currentCompDraggable->isDragging = false;
        currentCompDraggable = nullptr;
    } else if (finger->touchPhase == TouchPhase::Moved || finger->touchPhase == TouchPhase::Stationary) {
        currentCompDraggable->Object().SetPosition(place + _fromFinger);
    }
}

// Accepts an empty result of the search, which leaves nothing held.
void CompDrag::Take(Ref<CompDraggable> draggable, Vector3 place) {
    currentCompDraggable = draggable;
    if (!draggable) return;
    draggable->isDragging = true;
    // Keeps the object from jumping its origin to the finger.
    _fromFinger = draggable->Object().Position() - place;
}
