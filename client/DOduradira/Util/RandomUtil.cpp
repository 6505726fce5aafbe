/*
 * Draws numbers from one generator per world, made at its first use, which SetSeed replaces.
 */
#include "client/DOduradira/Util/RandomUtil.h"

#include <optional>
#include <stdexcept>

#include "engine/objects/PerWorld.h"
#include "engine/values/Random.h"

static Random& Generator() {
    static PerWorld<std::optional<Random>> random;
    if (!*random) random->emplace();
    return **random;
}

int32_t RandomUtil::Rand(int32_t min, int32_t max) {
    // In 64 bits, since a max of 2147483647 plus one would overflow an int32_t.
    const int64_t end = int64_t{max} + 1;
    if (end < min) throw std::out_of_range("RandomUtil.Rand: max is below min");
    return int32_t(Generator().NextInt64(min, end));
}

double RandomUtil::Rand(double min, double max) { return min + (max - min) * Generator().NextDouble(); }

void RandomUtil::SetSeed(int32_t seed) { Generator() = Random(uint64_t(seed)); }
