#pragma once

#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>
#include <utility>

namespace detail {

[[noreturn]] void ThrowOverflow();

template <std::integral To, class From> constexpr bool Fits(From value) {
    if constexpr (std::integral<From>) {
        return std::in_range<To>(value);
    } else {
        constexpr auto kLowest = static_cast<From>(std::numeric_limits<To>::min());
        constexpr auto kBeyond = static_cast<From>(std::numeric_limits<To>::max() / 2 + 1) * 2;
        return value - kLowest > -1 && value < kBeyond;
    }
}

}  // namespace detail

/// Cuts towards zero. What does not fit becomes the nearest end of the range, and NaN becomes 0.
template <std::integral To, class From> constexpr To Saturate(From value) {
    if (detail::Fits<To>(value)) return static_cast<To>(value);
    if (value > 0) return std::numeric_limits<To>::max();
    return value < 0 ? std::numeric_limits<To>::min() : 0;
}

/// Cuts towards zero. Throws std::overflow_error for what does not fit, and for NaN.
template <std::integral To, class From> constexpr To CheckedCast(From value) {
    if (!detail::Fits<To>(value)) detail::ThrowOverflow();
    return static_cast<To>(value);
}

/// 2.5 becomes 2, 3.5 becomes 4.
double RoundHalfEven(double value, int decimals = 0);
/// 2.5 becomes 3, -2.5 becomes -3.
double RoundHalfAway(double value, int decimals = 0);

/// These saturate; a half goes to the even neighbour.
int32_t RoundToInt(double value);
int32_t CeilToInt(double value);

/// A number as people write it in English: white space around it and a "+" are fine. A float or double may also have
/// commas before its point, and an exponent, or be "NaN", "Infinity" or "-Infinity". None when it does not fit.
template <class Number> std::optional<Number> ParseNumber(std::string_view text);
