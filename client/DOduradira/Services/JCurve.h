#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/math/Curve.h"

/// Up to EaseInOutBounce these are the engine's Ease, number for number. The shakes begin and end at 0.
// clang-format off
enum class CurveType {
    Linear,
    EaseInSine,    EaseOutSine,    EaseInOutSine,
    EaseInQuad,    EaseOutQuad,    EaseInOutQuad,
    EaseInCubic,   EaseOutCubic,   EaseInOutCubic,
    EaseInQuart,   EaseOutQuart,   EaseInOutQuart,
    EaseInQuint,   EaseOutQuint,   EaseInOutQuint,
    EaseInExpo,    EaseOutExpo,    EaseInOutExpo,
    EaseInCirc,    EaseOutCirc,    EaseInOutCirc,
    EaseInBack,    EaseOutBack,    EaseInOutBack,
    EaseInElastic, EaseOutElastic, EaseInOutElastic,
    EaseInBounce,  EaseOutBounce,  EaseInOutBounce,
    ShakeHitSinePositive, ShakeHitHardPositive, ShakeHitSine, ShakeHitHard,
};
// clang-format on
NAMES(CurveType, Linear, EaseInSine, EaseOutSine, EaseInOutSine, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic,
      EaseOutCubic, EaseInOutCubic, EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint,
      EaseInOutQuint, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInCirc, EaseOutCirc, EaseInOutCirc, EaseInBack,
      EaseOutBack, EaseInOutBack, EaseInElastic, EaseOutElastic, EaseInOutElastic, EaseInBounce, EaseOutBounce,
      EaseInOutBounce, ShakeHitSinePositive, ShakeHitHardPositive, ShakeHitSine, ShakeHitHard);

/// Shapes values over time. Before 0 and after 1 every curve keeps the value of that end.
class JCurve : public JCoreSingleton<JCurve> {
public:
    /// Good as long as the service.
    struct NamedCurve {
        CurveType type;
        const Curve* keys;  // of a shake

        float Evaluate(float time) const;
    };

    /// None for Linear, and for a number that is no CurveType.
    std::optional<NamedCurve> Get_Curve(CurveType type) const;

    /// What has no curve is linear.
    float Get_EvaluatedValue(CurveType type, float time) const;
    /// At the share of the way from `start` to `end`; at 1 when they are equal.
    float Get_EvaluatedValue(CurveType type, double start, double end, double current) const;

private:
    Curve shakeHitSinePositive, shakeHitHardPositive, shakeHitSine, shakeHitHard;

    FIELDS(JCurve, shakeHitSinePositive, shakeHitHardPositive, shakeHitSine, shakeHitHard);
};
