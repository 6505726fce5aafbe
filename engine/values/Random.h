#pragma once

#include <cstdint>
#include <utility>

#include "engine/math/Vector.h"

/// Even draws that repeat for a seed, on every device. Not for secrets.
class Random {
public:
    /// Seeded by a draw of the shared one, so that one seed repeats a whole run.
    Random() : Random(Shared().NextBits()) {}
    explicit Random(uint64_t seed) : _state(seed) {}

    /// For the main thread. It starts differently in each run; assign to it to choose the seed.
    static Random& Shared();

    uint64_t NextBits();
    /// In [low, high); `low` when that is empty.
    int32_t NextInt(int32_t low, int32_t high) { return int32_t(NextInt64(low, high)); }
    int64_t NextInt64(int64_t low, int64_t high);
    /// In [low, high], with both ends.
    float NextFloat(float low = 0, float high = 1);
    /// In [0, 1).
    double NextDouble();

    Vector2 InUnitCircle();
    Vector3 InUnitSphere();
    Vector3 OnUnitSphere();

    template <class List> void Shuffle(List& list) {
        for (size_t left = std::size(list); left > 1; --left) std::swap(list[left - 1], list[Below(left)]);
    }

private:
    uint64_t Below(uint64_t count);

    uint64_t _state;
};
