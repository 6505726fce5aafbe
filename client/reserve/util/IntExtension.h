#pragma once

#include <cstdint>
#include <span>

/// How many decimal digits it has, without its sign.
constexpr int32_t Digit(int64_t number) {
    int32_t digits = 1;
    while (number /= 10) ++digits;
    return digits;
}

constexpr int32_t Sum(std::span<const int32_t> numbers) {
    int32_t sum = 0;
    for (const int32_t number : numbers) sum += number;
    return sum;
}
