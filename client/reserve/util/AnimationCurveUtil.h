#pragma once

#include "engine/math/Curve.h"

struct AnimationCurveUtil {
    /// Whether its keys run from time 0 to time 1.
    static bool Check_NormalizedCurve(const Curve& curve) {
        return curve.keys.size() >= 2 && curve.keys.front().time == 0 && curve.keys.back().time == 1;
    }
    /// And from the one value to the other.
    static bool Check_NormalizedCurve(const Curve& curve, float startValue, float endValue) {
        return Check_NormalizedCurve(curve) && curve.keys.front().value == startValue &&
               curve.keys.back().value == endValue;
    }
};
