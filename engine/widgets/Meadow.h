#pragma once

#include "engine/canvas/Pen.h"

/// What is drawn where a list has no more items: a meadow. A dragon sleeps there when there are none at all.
struct Meadow {
    static void DrawGround(const Pen& pen);
    /// Below items that leave so much of the list's height.
    static void DrawBelow(const Pen& pen, float free);
    static void DrawAlone(const Pen& pen);
    /// For the sentence that says why a list of this size is empty.
    static Rect PlaceOfWords(Vector2 size);
};
