/*
 * Holds an upright rectangle as a corner and a size. Its near edges belong to it and its far edges
 * do not, so a shared edge belongs to only one of two neighbours.
 */
#pragma once

#include "engine/math/Vector.h"

/// From its corner with the smallest x and y.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr Vector2 Corner() const { return {x, y}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    // Negative sizes count as empty, and so does NaN, since the comparison is negated as a whole.
    constexpr bool IsEmpty() const { return !(width > 0 && height > 0); }
    constexpr bool Contains(Vector2 point) const {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    constexpr bool operator==(const Rect&) const = default;

    FIELDS(Rect, x, y, width, height);
};
