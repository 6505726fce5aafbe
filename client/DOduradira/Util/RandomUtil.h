#pragma once

#include <cstdint>

/// Draws from a generator of its own, so that seeding it leaves the game's shared one alone. Main thread only.
struct RandomUtil {
    /// With both ends. A max just below min gives min; a lower one throws std::out_of_range.
    static int32_t Rand(int32_t min, int32_t max);
    /// Without the upper end.
    static double Rand(double min, double max);
    static void SetSeed(int32_t seed);
};
