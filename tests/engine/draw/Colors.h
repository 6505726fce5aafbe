#pragma once

#include <algorithm>
#include <cstdlib>
#include <ostream>

#include "engine/draw/Picture.h"

inline constexpr Rgba kBlack{0, 0, 0}, kWhite{}, kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255},
    kClear{0, 0, 0, 0};

inline void PrintTo(Rgba color, std::ostream* out) {
    *out << +color.r << ' ' << +color.g << ' ' << +color.b << ' ' << +color.a;
}

inline void PrintTo(const Pixels& pixels, std::ostream* out) { *out << pixels.width << " x " << pixels.height; }

inline int64_t CountOf(Rgba color, const Pixels& pixels) { return std::ranges::count(pixels.colors, color); }

/// In the channel that differs most.
inline int Distance(Rgba one, Rgba other) {
    return std::max(
        {std::abs(one.r - other.r), std::abs(one.g - other.g), std::abs(one.b - other.b), std::abs(one.a - other.a)});
}
