#pragma once

#include "engine/objects/Component.h"

namespace detail {

/// What can be touched, in the order in which it was last drawn. Input's searches read it from the end.
struct Touchables {
    static void Clear();
    /// `visible` is what clipping has left of the upright rectangle around it, in pixels with y down.
    static void Note(GameObject& object, Rect visible, bool isTurned);
};

}  // namespace detail
