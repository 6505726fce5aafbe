#pragma once

#include "client/game/motion/JTransNormalTimeTwoPts.h"

class JSplineBezier;

/// Goes at an even speed along a spline's shape, stretched between its two points. It always stays on the ground.
class JTrans_JSplineBezier : public JTransNormalTimeTwoPts {
public:
    Ref<JSplineBezier> jSplineBezier;     // many may share one
    bool overrideRotateByJSpline = true;  // in place of `rotateType`
    bool jSpline_InverseTwistRotation = false;
    float jSpline_DirectionRotation = 0;  // degrees by which the shape is rolled about the straight way
    float scaleWhenJSplineIsLoop = 1;

protected:
    float LengthOver(float distance) override;
    void DoUpdate_Main(float t) override;

    FIELDS(JTrans_JSplineBezier, jSplineBezier, overrideRotateByJSpline, jSpline_InverseTwistRotation,
           jSpline_DirectionRotation, scaleWhenJSplineIsLoop);
};
