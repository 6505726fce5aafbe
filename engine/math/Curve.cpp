/*
 * Evaluates a curve made of cubic Hermite pieces. A time outside the keys is first wrapped back
 * among them if the curve asks for that; then the first later key and the one before it give the
 * piece to blend.
 */
#include "engine/math/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Scalars.h"

namespace {

// Clamp leaves the time outside, and Evaluate then falls back on the first or last key. With keys
// from 0 to 2, a time of 2.5 becomes 0.5 for Loop and 1.5 for PingPong.
float Wrapped(float time, float start, float end, CurveWrap wrap) {
    if (wrap == CurveWrap::Clamp) return time;
    return start + (wrap == CurveWrap::Loop ? Repeat(time - start, end - start) : PingPong(time - start, end - start));
}

float Between(const Curve::Key& from, const Curve::Key& to, float time) {
    if (std::isinf(from.outTangent) || std::isinf(to.inTangent)) return from.value;
    const float length = to.time - from.time, t = (time - from.time) / length, rest = 1 - t;
    // What the slopes add to the smooth step below; it is 0 at both keys. From (0, 0) to (1, 1)
    // with slopes of 1, t = 0.25 gives 0.09375 here and 0.15625 there: 0.25, a straight line.
    const float bend = t * rest * length * (from.outTangent * rest - to.inTangent * t);
    return LerpUnclamped(from.value, to.value, t * t * (3 - 2 * t)) + bend;
}

}  // namespace

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
    const float slope = startTime == endTime ? 0 : (endValue - startValue) / (endTime - startTime);
    return {{{startTime, startValue, 0, slope}, {endTime, endValue, slope, 0}}};
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
    // The tangents stay 0, so the curve leaves and arrives flat.
    return {{{startTime, startValue}, {endTime, endValue}}};
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    const float start = keys.front().time, end = keys.back().time;
    if (time < start || time > end) time = Wrapped(time, start, end, time < start ? preWrap : postWrap);
    // Strictly later, so of keys with equal times the last one counts, and Between never divides
    // by a length of 0.
    const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return keys.front().value;
    return next == keys.end() ? keys.back().value : Between(next[-1], *next, time);
}
