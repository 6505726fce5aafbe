/*
 * Tries out numeric precision: one trial collects the scaled powers of a range of levels, exact
 * and rounded, and the other adds up tenths, whose rounding errors accumulate.
 */
#include "client/reserve/util/PowValueManager.h"

#include <cmath>

#include "client/DOduradira/SharedWithServer/Define/PowValueDic.h"
#include "engine/values/OrderedSet.h"

void PowValueManager::Test2(int32_t startLevel, int32_t endLevel, float power) {
    OrderedSet<double> values;
    OrderedSet<int64_t> rounded;
    // Counts in 64 bits, so that the loop also ends when endLevel is the largest int32_t.
    for (int64_t level = startLevel; level <= endLevel; ++level) {
        const double value = std::pow(double(level), double(power)) * PowValueDic::kScale;
        values.Add(value);
        rounded.Add(std::llrint(value));
    }
    doubleValueList.assign(values.begin(), values.end());
    longValueList.assign(rounded.begin(), rounded.end());
}

int32_t PowValueManager::Test3(int32_t addCount) {
    float sum = 0;
    for (int32_t i = 0; i < addCount; ++i) sum += 0.1f;
    return int32_t(std::lrint(double(sum)));
}
