#include "engine/motion/Ease.h"

#include <cmath>

#include "engine/math/Scalars.h"

namespace {

float Back(float t, float pull) { return t * t * ((pull + 1) * t - pull); }

float Elastic(float t, float period) { return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * kPi / period); }

float Bounce(float t) {
    const float fall = (1 - t) * 2.75f;
    const auto hop = [fall](float top, float height) { return height - (fall - top) * (fall - top); };
    if (fall < 1) return hop(0, 1);
    if (fall < 2) return hop(1.5f, 0.25f);
    return fall < 2.5f ? hop(2.25f, 0.0625f) : hop(2.625f, 0.015625f);
}

/// Those that swing do so more widely in a half, so that it looks the same.
float In(Ease ease, float t, bool isHalf) {
    switch (ease) {
        case Ease::InSine: return 1 - std::cos(t * kPi / 2);
        case Ease::InQuad: return t * t;
        case Ease::InCubic: return t * t * t;
        case Ease::InQuart: return t * t * t * t;
        case Ease::InQuint: return t * t * t * t * t;
        case Ease::InExpo: return std::exp2(10 * (t - 1));
        case Ease::InCirc: return 1 - std::sqrt(1 - t * t);
        case Ease::InBack: return Back(t, isHalf ? 2.5949095f : 1.70158f);
        case Ease::InElastic: return Elastic(t, isHalf ? 0.45f : 0.3f);
        case Ease::InBounce: return Bounce(t);
        default: return t;
    }
}

}  // namespace

float Eased(Ease ease, float share) {
    if (!(share > 0)) return 0;
    if (share >= 1) return 1;
    if (ease <= Ease::Linear) return share;

    const int afterIn = (static_cast<int>(ease) - 1) % 3;
    const Ease in = static_cast<Ease>(static_cast<int>(ease) - afterIn);
    if (afterIn == 0) return In(in, share, false);
    if (afterIn == 1) return 1 - In(in, 1 - share, false);
    return share < 0.5f ? In(in, 2 * share, true) / 2 : 1 - In(in, 2 - 2 * share, true) / 2;
}
