/*
 * One method tells the base how long the bent way is, the other puts the object on it at t, both
 * from the same spline.
 */
#include "client/game/motion/JTrans_JSplineBezier.h"

#include "client/game/motion/JSplineBezier.h"
#include "engine/math/QuaternionMath.h"

COMPONENT(JTrans_JSplineBezier);

float JTrans_JSplineBezier::LengthOver(float distance) {
    JSplineBezier& spline = *jSplineBezier;
    spline.Prepare();
    // An open shape stretches with its ends: length 12 with ends 10 apart gives 6 over a distance
    // of 5. A loop ignores the distance.
    return spline.approximateLength * (spline.loop ? scaleWhenJSplineIsLoop : distance / spline.startEndPointsDistance);
}

void JTrans_JSplineBezier::DoUpdate_Main(float t) {
    const auto [position, rotation] = jSplineBezier->Get_Pointer(t, _way.start, _way.end, jSpline_DirectionRotation,
                                                                 scaleWhenJSplineIsLoop, jSpline_InverseTwistRotation);
    _currPosition = position;
    if (_currCurveOffset != Vector3()) _currPosition += LookRotation(rotation * Vector3::kForward) * _currCurveOffset;
    // After the curve offset, so that its height is dropped too.
    _currPosition.y = 0;
    _overrideRotation = overrideRotateByJSpline;
    if (_overrideRotation) _currRotation = rotation;
}
