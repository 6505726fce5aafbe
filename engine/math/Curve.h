#pragma once

#include <vector>

#include "engine/base/Fields.h"

/// What a curve does beyond its keys.
enum class CurveWrap : uint8_t { Clamp, Loop, PingPong };
NAMES(CurveWrap, Clamp, Loop, PingPong);

/// A value over time: cubic pieces that pass through the keys with the slopes that these give.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        float inTangent = 0, outTangent = 0;  // value per time; an infinite one makes a step

        FIELDS(Key, time, value, inTangent, outTangent);
    };

    std::vector<Key> keys;  // in the order of their times
    CurveWrap preWrap = CurveWrap::Clamp, postWrap = CurveWrap::Clamp;

    static Curve Linear(float startTime, float startValue, float endTime, float endValue);
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

    /// 0 without keys.
    float Evaluate(float time) const;

    FIELDS(Curve, keys, preWrap, postWrap);
};
