#pragma once

#include <cstdint>

#include "engine/math/Color.h"

/// A colour as it is drawn, not multiplied with its alpha. Without values it is white, which tints nothing.
struct Rgba {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    /// From 0xRRGGBB.
    static constexpr Rgba Hex(uint32_t rgb) { return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb)}; }
    static constexpr Rgba Of(Color color) { return {Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)}; }

    /// With this share of its alpha.
    constexpr Rgba Faded(float share) const { return {r, g, b, Byte(float(a) / 255 * share)}; }

    constexpr Rgba operator*(Rgba other) const {
        return {Times(r, other.r), Times(g, other.g), Times(b, other.b), Times(a, other.a)};
    }
    constexpr bool operator==(const Rgba&) const = default;

    /// From 0 to 1; what lies outside is the nearer end.
    static constexpr uint8_t Byte(float share) {
        return share >= 1 ? 255 : share > 0 ? uint8_t(share * 255 + 0.5f) : 0;
    }

private:
    static constexpr uint8_t Times(uint8_t one, uint8_t other) { return uint8_t((one * other + 127) / 255); }
};

/// The colours that drawing itself needs.
namespace Palette {
inline constexpr Rgba kInk = Rgba::Hex(0x3b2440), kCream = Rgba::Hex(0xfff4dc), kText = Rgba::Hex(0x4a2f4e),
                      kQuiet = Rgba::Hex(0x6d5069), kHoney = Rgba::Hex(0xffb938);
}
