/*
 * Blends colours channel by channel, alpha included, and writes them as text.
 */
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Scalars.h"

// A t outside 0 to 1 goes on past the ends, so channels can leave their range; Lerp clamps t
// first.
constexpr Color LerpUnclamped(Color from, Color to, float t) {
    return {LerpUnclamped(from.r, to.r, t), LerpUnclamped(from.g, to.g, t), LerpUnclamped(from.b, to.b, t),
            LerpUnclamped(from.a, to.a, t)};
}
constexpr Color Lerp(Color from, Color to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }

/// "FF8000FF", without a "#".
std::string ToHexRgba(Color color);
