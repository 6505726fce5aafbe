#pragma once

#include "engine/objects/Component.h"

/// Derive a component of a canvas from it, too, and it is asked to place what lies below it: before drawing, those
/// above first, whenever its object's Revision() or Size() is another than after the last time.
class Arranger {
public:
    static constexpr bool kIsArranger = true;

    virtual ~Arranger() = default;

    /// For each running arranger at or below the object that is due, or for all. True if there was one.
    static bool ArrangeBelow(GameObject& object, bool onlyDue);

protected:
    virtual void Arrange() = 0;
    /// Asked in each frame, for what the tree can't tell: its own fields.
    virtual bool HasChanged() const { return false; }

private:
    bool ArrangeFor(Component& self, bool onlyIfDue);

    std::optional<uint32_t> _revision;
    Vector2 _size;
    bool _isAtWork = false;
};

/// For who must read sizes before the frame ends. It also works on an object that is hidden.
void ArrangeNow(GameObject& object);

/// Anchored to all four sides of its parent: it lies below its siblings, and takes none of their room.
inline bool IsGround(const GameObject& object) { return object.GetLayout().anchors == Rect{0, 0, 1, 1}; }

/// Where an object lies in its parent as a Pen counts, without scale, turn and scrolling.
Rect PlaceInParent(const GameObject& object);
/// The whole screen, likewise. What moves while a window opens doesn't count.
Rect ScreenInParent(const GameObject& object);
/// Puts it there, held by its parent's left upper corner. Its pivot and local position stay.
void SetPlaceInParent(GameObject& object, Rect place);
