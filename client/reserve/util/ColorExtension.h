/*
 * Maps bytes to floats from 0 to 1: 51 becomes 0.2.
 */
#pragma once

#include "engine/math/Color.h"

constexpr Color ConvertToColor(uint8_t r, uint8_t g, uint8_t b, uint8_t a) {
    return {r / 255.f, g / 255.f, b / 255.f, a / 255.f};
}
