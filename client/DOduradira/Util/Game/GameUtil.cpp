/*
 * Draws an index at random by weight.
 */
#include "client/DOduradira/Util/Game/GameUtil.h"

#include <numeric>

#include "engine/values/Random.h"

int32_t GameUtil::PickIndex(std::span<const int32_t> weights) {
    const int64_t total = std::accumulate(weights.begin(), weights.end(), int64_t{0});
    if (total < 1) return -1;
    // For weights 2, 0, 3 a draw of 3 leaves 1, 1, then -2, hence index 2. A weight of 0 is never
    // picked.
    int64_t left = Random::Shared().NextInt64(1, total + 1);
    int32_t index = 0;
    while ((left -= weights[index]) > 0) ++index;
    return index;
}
