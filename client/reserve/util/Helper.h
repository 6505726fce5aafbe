/*
 * Turns a nullable pointer to a vector into an optional copy: null gives no value, an empty vector
 * gives an empty vector.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

/// Copies of arrays that may be missing.
struct Helper {
    static std::optional<std::vector<int32_t>> IntArrayCopy(const std::vector<int32_t>* source) {
        return source ? std::optional(*source) : std::nullopt;
    }
    static std::optional<std::vector<float>> FloatArrayCopy(const std::vector<float>* source) {
        return source ? std::optional(*source) : std::nullopt;
    }
};
