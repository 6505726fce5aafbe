#pragma once

#include <algorithm>
#include <cstdint>

namespace detail {

/// Whole pixels; `right` and `bottom` are the first ones outside.
struct Box {
    int32_t left = 0, top = 0, right = 0, bottom = 0;

    constexpr int32_t Width() const { return right - left; }
    constexpr int32_t Height() const { return bottom - top; }
    constexpr bool IsEmpty() const { return right <= left || bottom <= top; }
    constexpr int64_t Area() const { return IsEmpty() ? 0 : int64_t(Width()) * Height(); }
    constexpr Box Moved(int32_t x, int32_t y) const { return {left + x, top + y, right + x, bottom + y}; }

    /// What both share.
    constexpr Box operator&(Box other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    /// The smallest one around both.
    constexpr Box operator|(Box other) const {
        if (IsEmpty() || other.IsEmpty()) return IsEmpty() ? other : *this;
        return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
                std::max(bottom, other.bottom)};
    }
    constexpr bool operator==(const Box&) const = default;
};

/// The whole number below. What is far off any screen, or no number at all, stays far off without overflowing.
constexpr int32_t Floor(float value) {
    constexpr int32_t kFar = 1 << 22;
    if (!(value > -kFar && value < kFar)) return value > 0 ? kFar : -kFar;
    const auto cut = int32_t(value);
    return cut - (float(cut) > value);
}
constexpr int32_t Ceil(float value) { return -Floor(-value); }
constexpr int32_t Round(float value) { return Floor(value + 0.5f); }

}  // namespace detail
