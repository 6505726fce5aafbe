#pragma once

#include "engine/math/Rect.h"

/// The screen in the units of every canvas: 1280 x 720, or more of one of both. All from the left bottom.
struct Screen {
    static float PixelsPerUnit();
    static Vector2 Size();
    /// What no notch or round corner hides.
    static Rect SafeArea();

    /// Between the place of a touch and the world of a canvas.
    static Vector2 ToUnits(Vector2 pixels) { return pixels / PixelsPerUnit(); }
    static Vector2 ToPixels(Vector2 units) { return units * PixelsPerUnit(); }
};
