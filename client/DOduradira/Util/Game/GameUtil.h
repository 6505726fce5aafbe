#pragma once

#include <cstdint>
#include <span>

struct GameUtil {
    /// Each index as often as its share of the weights says. -1 when they add up to nothing.
    static int32_t PickIndex(std::span<const int32_t> weights);
};
