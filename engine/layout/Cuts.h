#pragma once

#include <algorithm>

#include "engine/draw/Surfaces.h"

// Room is shared out by cutting pieces off a rectangle, with y down. The gap goes with the piece, and no rest is ever
// smaller than nothing.

namespace detail::layout {

inline constexpr float kSmallGap = 8, kCellGap = 10, kGap = 12, kColumnGap = 16;
inline constexpr float kControlWidth = 216;

inline Rect CutLeft(Rect& room, float width, float gap = 0) {
    const Rect piece{room.x, room.y, std::min(width, room.width), room.height};
    const float gone = std::min(width + gap, room.width);
    room.x += gone, room.width -= gone;
    return piece;
}

inline Rect CutRight(Rect& room, float width, float gap = 0) {
    width = std::min(width, room.width);
    const Rect piece{room.x + room.width - width, room.y, width, room.height};
    room.width -= std::min(width + gap, room.width);
    return piece;
}

inline Rect CutTop(Rect& room, float height, float gap = 0) {
    const Rect piece{room.x, room.y, room.width, std::min(height, room.height)};
    const float gone = std::min(height + gap, room.height);
    room.y += gone, room.height -= gone;
    return piece;
}

inline Rect CutBottom(Rect& room, float height, float gap = 0) {
    height = std::min(height, room.height);
    const Rect piece{room.x, room.y + room.height - height, room.width, height};
    room.height -= std::min(height + gap, room.height);
    return piece;
}

inline Rect Around(Vector2 middle, Vector2 size) {
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

/// Of this size, as far as there is room.
inline Rect Centered(Rect room, Vector2 size) {
    return Around(room.Center(), {std::min(size.x, room.width), std::min(size.y, room.height)});
}

inline Rect Inset(Rect place, float by) {
    return Around(place.Center(), {std::max(place.width - 2 * by, 0.f), std::max(place.height - 2 * by, 0.f)});
}

/// The length of so many things with gaps between them, and the way back.
inline float LengthOf(size_t count, float each, float gap) { return count > 0 ? float(count) * (each + gap) - gap : 0; }
inline float ShareOf(float length, size_t count, float gap) {
    return std::max((length + gap) / float(std::max(count, size_t(1))) - gap, 0.f);
}

}  // namespace detail::layout
