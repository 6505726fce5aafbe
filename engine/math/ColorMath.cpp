/*
 * Writes a colour as eight upper-case hex digits, red first and alpha last.
 */
#include "engine/math/ColorMath.h"

#include <cmath>

#include <fmt/core.h>

namespace {

// Rounds to the nearest, so 0.5 gives 128. The test for > 0 also turns NaN into 0, which Clamp01
// would let through.
long ByteOf(float channel) { return channel > 0 ? std::lrint(Clamp01(channel) * 255) : 0; }

}  // namespace

std::string ToHexRgba(Color color) {
    return fmt::format("{:02X}{:02X}{:02X}{:02X}", ByteOf(color.r), ByteOf(color.g), ByteOf(color.b), ByteOf(color.a));
}
