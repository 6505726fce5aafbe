#pragma once

#include "client/game/motion/JTransNormalTime.h"

/// On from how it is turned when the run begins.
class JTrans_Rotation : public JTransNormalTime {
public:
    Vector3 axis = Vector3::kUp;                         // the angle's share in each Euler angle
    Curve rotationCurve = Curve::EaseInOut(0, 0, 1, 1);  // whole turns
    bool startFromLocalRotation = false;
    Vector3 localRotation;
    float multiply = 1;
    bool useMultiplyCurve = false;
    Curve multiplyCurve = Curve::Linear(0, 1, 1, 1);  // over the seconds of the run, not over t

    void Set_Multiply(float newMultiply) { multiply = newMultiply; }

protected:
    void OnPlay() override;
    void DoUpdate_Main(float t) override;

private:
    float _playedAt = 0;
    Quaternion _base;

    FIELDS(JTrans_Rotation, axis, rotationCurve, startFromLocalRotation, localRotation, multiply, useMultiplyCurve,
           multiplyCurve);
    ACTIONS(JTrans_Rotation, Set_Multiply);
};
