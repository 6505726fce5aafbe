#pragma once

#include "engine/input/Input.h"

namespace detail {

/// Turns touches into calls of the pointer hooks. A hook can't reach back into it: what it feeds waits for the next
/// frame, and what it destroys leaves empty Refs.
class PointerHooks {
public:
    /// One frame. `mouse` is where finger 0 hovers while it is not down.
    void Tell(std::span<const Touch> touches, std::optional<Vector2> mouse);
    bool IsHeldWithin(const GameObject& object) const;

    bool isOn = true;

private:
    struct Finger {
        Pointer pointer;
        bool isDown = false;
        Ref<GameObject> entered, toExit, toLift, toClick, dragged;
    };

    Finger& FingerOf(int32_t number);
    void Follow(Finger& finger, const Touch& touch);
    void Press(Finger& finger, Vector2 place);
    void Move(Finger& finger, Vector2 place);
    void BeginDrag(Finger& finger);
    void Lift(Finger& finger, bool mayClick);
    void Hover(Finger& finger, Ref<GameObject> over);

    std::vector<Finger> _fingers;
};

}  // namespace detail
