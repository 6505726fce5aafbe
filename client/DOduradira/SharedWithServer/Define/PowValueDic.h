#pragma once

#include <vector>

#include "engine/values/OrderedMap.h"

/// Levels raised to the exponents that grow costs and stats, in fixed point, so that every machine has the same values.
struct PowValueDic {
    static constexpr int32_t interval = 250;  // levels from entry to entry
    static constexpr int32_t kMaxLevel = 150'000;
    static constexpr double kScale = 100'000;  // of exponents and values

    /// By exponent: entry i is that of level i times the interval.
    static const OrderedMap<int64_t, std::vector<int64_t>>& dic();
};
