/*
 * Turns a time, or a share of the way between two values, into a shaped value. Both forms of
 * Get_EvaluatedValue end in Get_Curve, which picks keys for the shakes and a formula of the engine
 * for the rest.
 */
#include "client/DOduradira/Services/JCurve.h"

#include "engine/math/Scalars.h"
#include "engine/motion/Ease.h"

COMPONENT(JCurve);

// Evaluate casts CurveType to Ease by number, so an entry put before this one in just one of the
// two enums fails here.
static_assert(Ease(CurveType::EaseInOutBounce) == Ease::InOutBounce);

float JCurve::NamedCurve::Evaluate(float time) const { return keys ? keys->Evaluate(time) : Eased(Ease(type), time); }

std::optional<JCurve::NamedCurve> JCurve::Get_Curve(CurveType type) const {
    using enum CurveType;
    switch (type) {
        case ShakeHitSinePositive: return NamedCurve{type, &shakeHitSinePositive};
        case ShakeHitHardPositive: return NamedCurve{type, &shakeHitHardPositive};
        case ShakeHitSine: return NamedCurve{type, &shakeHitSine};
        case ShakeHitHard: return NamedCurve{type, &shakeHitHard};
        default: return type > Linear && type <= EaseInOutBounce ? std::optional(NamedCurve{type}) : std::nullopt;
    }
}

float JCurve::Get_EvaluatedValue(CurveType type, float time) const {
    const std::optional<NamedCurve> curve = Get_Curve(type);
    return curve ? curve->Evaluate(time) : Clamp01(time);
}

float JCurve::Get_EvaluatedValue(CurveType type, double start, double end, double current) const {
    // Equal ends would divide by zero. From 10 to 20, a current of 15 gives 0.5.
    const bool isOver = start == end || (type == CurveType::Linear && current > end);
    return Get_EvaluatedValue(type, isOver ? 1 : float((current - start) / (end - start)));
}
