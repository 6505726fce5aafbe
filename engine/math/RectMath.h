#pragma once

#include "engine/math/Rect.h"

/// With these opposite corners, whichever they are.
Rect RectBetween(Vector2 a, Vector2 b);
/// Empty when they share nothing but an edge, or not even that.
Rect Intersection(const Rect& a, const Rect& b);
inline bool Overlaps(const Rect& a, const Rect& b) { return !Intersection(a, b).IsEmpty(); }
