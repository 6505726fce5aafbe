#pragma once

#include "engine/draw/Rgba.h"
#include "engine/math/Vector.h"

/// A component that draws itself with `Draw`, in the order of a canvas or camera.
struct Drawable {
    virtual ~Drawable() = default;
    /// `origin` is the pixel at which its object stands.
    virtual void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba color) = 0;
};
