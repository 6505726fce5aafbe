#pragma once

#include "engine/math/Scalars.h"

/// Neither clamps.
struct Interpolation {
    static constexpr float Lerp(float min, float max, float t) { return LerpUnclamped(min, max, t); }

    /// 0 when one of the ranges is a single point.
    static constexpr float Remap(float value, float fromMin, float fromMax, float toMin, float toMax) {
        if (fromMin == fromMax || toMin == toMax) return 0;
        return Lerp(toMin, toMax, (value - fromMin) / (fromMax - fromMin));
    }
};
