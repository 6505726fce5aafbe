#pragma once

#include "engine/objects/Component.h"

/// A component that lets touches through some of its object's rectangle, to whatever lies behind.
struct TouchSieve {
    virtual ~TouchSieve() = default;
    /// `place` is in units from the left upper corner of the rectangle.
    virtual bool LetsThrough(Vector2 place) const = 0;
};

namespace detail {

/// What can be touched, in the order in which it was last drawn. Input's searches read it from the end.
struct Touchables {
    static void Clear();
    /// `visible` is what clipping has left of the upright rectangle around it, in pixels with y down.
    static void Note(GameObject& object, Rect visible, bool isTurned);
};

}  // namespace detail
