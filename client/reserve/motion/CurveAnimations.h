#pragma once

#include "client/game/motion/JTransNormalTime.h"

class Camera;

// Each leads one property of its own object along curves. A curve without keys is 0.

/// Away from where it stands when the run begins.
class JTrans_Position : public JTransNormalTime {
public:
    Vector3 axisMultiply = Vector3::kOne;
    Curve positionCurveX, positionCurveY, positionCurveZ;
    float curveMultiply = 1;
    bool worldAxis = false;
    bool startFromLocalZeroPosition = false;
    bool startFromLocalPosition = false;  // counts before the zero position
    Vector3 startFromLocalPositionV3;

    void Set_Multiply(float multiply) { curveMultiply = multiply; }
    /// For the rest of this run.
    void Set_OriginalLocalPosition(Vector3 position) { _base = position; }
    void Set_CurrentLocalPositionToStartLocalPosition() { startFromLocalPositionV3 = Object().LocalPosition(); }

protected:
    void OnPlay() override;
    void DoUpdate_Main(float t) override;

private:
    Vector3 _base;

    FIELDS(JTrans_Position, axisMultiply, positionCurveX, positionCurveY, positionCurveZ, curveMultiply, worldAxis,
           startFromLocalZeroPosition, startFromLocalPosition, startFromLocalPositionV3);
    ACTIONS(JTrans_Position, Set_Multiply, Set_CurrentLocalPositionToStartLocalPosition);
};

/// Draws `axisMultiply` for each run.
class JTrans_PositionRandom : public JTrans_Position {
public:
    Vector3 axisMultiplyMin, axisMultiplyMax = Vector3::kOne;

protected:
    void OnPlay() override;

    FIELDS(JTrans_PositionRandom, axisMultiplyMin, axisMultiplyMax);
};

class JTrans_Scale : public JTransNormalTime {
public:
    Vector3 axis = Vector3::kOne;
    bool allAxisCurve = true;  // else each axis has its own
    Curve scaleCurve = Curve::Linear(0, 1, 1, 1);
    Curve scaleCurveX = scaleCurve, scaleCurveY = scaleCurve, scaleCurveZ = scaleCurve;

protected:
    void DoUpdate_Main(float t) override;

    FIELDS(JTrans_Scale, axis, allAxisCurve, scaleCurve, scaleCurveX, scaleCurveY, scaleCurveZ);
};

/// Moves the offset of its layout, never beyond the two ends.
class JTrans_AnchorPosition : public JTransNormalTime {
public:
    Vector2 startFromLocalPosition, targetFromLocalPosition;
    bool arriveDisable = false;  // the component, not its object

    void Set_BeginPosition(Vector2 position) { startFromLocalPosition = position; }
    void Set_TargetPosition(Vector2 position) { targetFromLocalPosition = position; }

protected:
    void OnArrive() override;
    void DoUpdate_Main(float t) override;

    FIELDS(JTrans_AnchorPosition, startFromLocalPosition, targetFromLocalPosition, arriveDisable);
};

class JTrans_CameraFov : public JTransNormalTime {
public:
    float baseFov = 60;
    Curve fovMultiplyCurve = Curve::Linear(0, 1, 1, 1);
    float multiply = 1;    // of the curve's distance from 1
    Ref<Camera> myCamera;  // without one: that of its object

protected:
    void DoUpdate_Main(float t) override;

    FIELDS(JTrans_CameraFov, baseFov, fovMultiplyCurve, multiply, myCamera);
};

/// A waiting sign: copies of a circle go round one after the other. Each has an unseen twin that turns evenly.
class JRectTransformRotateZOrbitCircle : public JTransNormalTime {
public:
    Ref<GameObject> circle_Go, circle_Empty_Go;                  // the first of the ring
    int32_t circleCount = 0;                                     // copies
    float interAngle = 0;                                        // degrees between the twins
    Curve i_CircleAniSpeedCurve = Curve::EaseInOut(0, 0, 1, 1);  // from the twin's share of a turn to the circle's

    void OnAwake() override;

protected:
    void DoUpdate_Main(float t) override;

private:
    struct CircleInfo {
        Ref<GameObject> tr, empty_Tr;
    };

    std::vector<CircleInfo> _circles;

    FIELDS(JRectTransformRotateZOrbitCircle, circle_Go, circle_Empty_Go, circleCount, interAngle,
           i_CircleAniSpeedCurve);
};
