/*
 * Computes easing curves. Each is written once as it runs in; In, Out and InOut turn or halve it,
 * and Eased picks the result from kEases by number. The table has to stay in the order of the enum
 * Ease, or a name would get another's curve.
 */
#include "engine/motion/Ease.h"

#include <cmath>

#include "engine/math/Scalars.h"

namespace {

// Each as it runs in. Those that swing do so more widely in a half, so that it looks the same.

float Sine(float t, bool) { return 1 - std::cos(t * kPi / 2); }
template <int kPower> float Power(float t, bool) {
    if constexpr (kPower == 1)
        return t;
    else
        return t * Power<kPower - 1>(t, false);
}
float Expo(float t, bool) { return std::exp2(10 * (t - 1)); }
float Circ(float t, bool) { return 1 - std::sqrt(1 - t * t); }

float Back(float t, bool isHalf) {
    const float pull = isHalf ? 2.5949095f : 1.70158f;
    return t * t * ((pull + 1) * t - pull);
}

float Elastic(float t, bool isHalf) { return Expo(t, isHalf) * std::cos((t - 1) * 2 * kPi / (isHalf ? 0.45f : 0.3f)); }

float Bounce(float t, bool) {
    // At t = 1 this is 0, the top of the highest hop; at t = 0 it is 2.75, where the smallest hop
    // touches 0.
    const float fall = (1 - t) * 2.75f;
    const auto hop = [fall](float top, float height) { return height - (fall - top) * (fall - top); };
    if (fall < 1) return hop(0, 1);
    if (fall < 2) return hop(1.5f, 0.25f);
    return fall < 2.5f ? hop(2.25f, 0.0625f) : hop(2.625f, 0.015625f);
}

template <auto kCurve> float In(float t) { return kCurve(t, false); }
template <auto kCurve> float Out(float t) { return 1 - kCurve(1 - t, false); }
// The second half is the first turned round: with Power<2>, 0.25 gives 0.125 and 0.75 gives 0.875.
template <auto kCurve> float InOut(float t) {
    return t < 0.5f ? kCurve(2 * t, true) / 2 : 1 - kCurve(2 - 2 * t, true) / 2;
}

// clang-format off
constexpr float (*kEases[])(float) = {
    In<Power<1>>,
    In<Sine>,     Out<Sine>,     InOut<Sine>,
    In<Power<2>>, Out<Power<2>>, InOut<Power<2>>,
    In<Power<3>>, Out<Power<3>>, InOut<Power<3>>,
    In<Power<4>>, Out<Power<4>>, InOut<Power<4>>,
    In<Power<5>>, Out<Power<5>>, InOut<Power<5>>,
    In<Expo>,     Out<Expo>,     InOut<Expo>,
    In<Circ>,     Out<Circ>,     InOut<Circ>,
    In<Back>,     Out<Back>,     InOut<Back>,
    In<Elastic>,  Out<Elastic>,  InOut<Elastic>,
    In<Bounce>,   Out<Bounce>,   InOut<Bounce>,
};
// clang-format on

}  // namespace

float Eased(Ease ease, float share) {
    // Catches NaN too. The ends are set here because Expo, for one, gives 1/1024 at 0.
    if (!(share > 0)) return 0;
    if (share >= 1) return 1;
    const size_t number = size_t(ease);
    // A number outside the table, negative ones included, runs straight.
    return number < std::size(kEases) ? kEases[number](share) : share;
}
