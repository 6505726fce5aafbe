#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Each from 0 to 1. Without values it is white, which tints nothing.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    /// From 0xRRGGBB.
    static constexpr Color Hex(uint32_t rgb) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255};
    }

    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr bool operator==(const Color&) const = default;

    /// "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or a name such as "red".
    static bool ParseHtml(std::string_view text, Color& color);
    /// What ParseHtml takes, or three or four numbers: "1 0.8 0.2".
    static bool Parse(std::string_view text, Color& color);
    std::string ToString() const;
};
