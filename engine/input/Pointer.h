#pragma once

#include "engine/objects/Component.h"

/// A finger or the mouse, in canvas units from the left bottom.
struct Pointer {
    int32_t finger = 0;
    Vector2 place, start;
    Vector2 moved;            // since the last frame; when a drag begins, since the start
    Ref<GameObject> pressed;  // what lay in front when it went down
    Ref<GameObject> over;     // what lies in front now
    bool isDrag = false;      // it has been further than 10 units from its start
};

/// The pointer hooks as events, for objects without a class of their own. It has only the hooks that somebody listens
/// to, so the others still reach the objects above it.
class PointerTrigger : public Component {
public:
    Event<const Pointer&> onDown, onUp, onClick, onEnter, onExit, onDragBegin, onDrag, onDragEnd;

    bool IsHeard(Hook hook) const;

    void OnPointerDown(const Pointer& pointer) override { onDown.Raise(pointer); }
    void OnPointerUp(const Pointer& pointer) override { onUp.Raise(pointer); }
    void OnPointerClick(const Pointer& pointer) override { onClick.Raise(pointer); }
    void OnPointerEnter(const Pointer& pointer) override { onEnter.Raise(pointer); }
    void OnPointerExit(const Pointer& pointer) override { onExit.Raise(pointer); }
    void OnDragBegin(const Pointer& pointer) override { onDragBegin.Raise(pointer); }
    void OnDrag(const Pointer& pointer) override { onDrag.Raise(pointer); }
    void OnDragEnd(const Pointer& pointer) override { onDragEnd.Raise(pointer); }

    FIELDS(PointerTrigger, onDown, onUp, onClick, onEnter, onExit, onDragBegin, onDrag, onDragEnd);
};
