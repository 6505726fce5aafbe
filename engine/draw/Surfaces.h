#pragma once

#include <array>
#include <string_view>

#include "engine/draw/Picture.h"

struct Borders {
    float left = 0, top = 0, right = 0, bottom = 0;

    constexpr Rect Inside(Rect outer) const {
        return {outer.x + left, outer.y + top, outer.width - left - right, outer.height - top - bottom};
    }
    constexpr bool operator==(const Borders&) const = default;
};

/// A row of pictures/ui.txt, in units.
struct SurfaceShape {
    Vector2 size;
    Borders cut;  // never stretched; all 0: it is drawn whole
    Borders pad;  // kept free around the content
};

/// Grounds of any size whose borders keep their form. "card" and "ui/card" are the same.
struct Surfaces {
    static bool Has(std::string_view name);
    /// For a missing one that of "panel", which is also drawn in its place.
    static SurfaceShape ShapeOf(std::string_view name);

    /// Put together for this size in pixels, and kept while it is drawn. Borders shrink where they have no room.
    static Picture Load(std::string_view name, int32_t width, int32_t height, float pixelsPerUnit = 1);
    /// Left end, middle and right end, for a width that changes all the time: no new picture is made for it.
    static std::array<PlacedPicture, 3> Bar(std::string_view name, int32_t width, int32_t height,
                                            float pixelsPerUnit = 1);
};
