#pragma once

#include "engine/objects/GameObject.h"

/// A place that is measured from the parent's left upper corner, with y down.
inline Layout LayoutAt(Rect place, Vector2 pivot) {
    const Vector2 offset{place.x + place.width * pivot.x, -place.y - place.height * (1 - pivot.y)};
    return {{0, 1, 0, 0}, offset, place.Size(), pivot};
}
