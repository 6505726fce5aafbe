#include "client/reserve/motion/CurveAnimations.h"

#include "client/DOduradira/Util/Scene/TransformExtension.h"
#include "engine/math/VectorMath.h"
#include "engine/values/Random.h"
#include "engine/view/Camera.h"

COMPONENT(JTrans_Position);
COMPONENT(JTrans_PositionRandom);
COMPONENT(JTrans_Scale);
COMPONENT(JTrans_AnchorPosition);
COMPONENT(JTrans_CameraFov);
COMPONENT(JRectTransformRotateZOrbitCircle);

void JTrans_Position::OnPlay() {
    if (startFromLocalPosition || startFromLocalZeroPosition)
        Object().SetLocalPosition(startFromLocalPosition ? startFromLocalPositionV3 : Vector3());
    _base = Object().LocalPosition();
}

void JTrans_Position::DoUpdate_Main(float t) {
    const auto along = [t](const Curve& curve, float factor) { return factor != 0 ? curve.Evaluate(t) * factor : 0; };
    const Vector3 offset = Vector3{along(positionCurveX, axisMultiply.x), along(positionCurveY, axisMultiply.y),
                                   along(positionCurveZ, axisMultiply.z)} *
                           curveMultiply;
    Object().SetLocalPosition(worldAxis ? _base : _base + offset);
    if (worldAxis) Object().SetPosition(Object().Position() + offset);
}

void JTrans_PositionRandom::OnPlay() {
    JTrans_Position::OnPlay();
    for (float Vector3::* part : {&Vector3::x, &Vector3::y, &Vector3::z})
        axisMultiply.*part = Random::Shared().NextFloat(axisMultiplyMin.*part, axisMultiplyMax.*part);
}

void JTrans_Scale::DoUpdate_Main(float t) {
    if (allAxisCurve) return Object().SetLocalScale(axis * scaleCurve.Evaluate(t));
    Object().SetLocalScale(axis * Vector3{scaleCurveX.Evaluate(t), scaleCurveY.Evaluate(t), scaleCurveZ.Evaluate(t)});
}

void JTrans_AnchorPosition::OnArrive() {
    if (arriveDisable) SetEnabled(false);
}

void JTrans_AnchorPosition::DoUpdate_Main(float t) {
    SetAnchoredPosition(Object(), Lerp(startFromLocalPosition, targetFromLocalPosition, t));
}

void JTrans_CameraFov::DoUpdate_Main(float t) {
    if (!myCamera) myCamera = GetComponent<Camera>();
    myCamera->fieldOfView = baseFov + baseFov * (fovMultiplyCurve.Evaluate(t) - 1) * multiply;
}

void JRectTransformRotateZOrbitCircle::OnAwake() {
    _circles = {{circle_Go, circle_Empty_Go}};
    for (int32_t i = 1; i <= circleCount; ++i) {
        const auto copy = [&](Ref<GameObject> original) {
            const Ref<GameObject> made = Instantiate(original, Object());
            made->SetRotation(Quaternion::Euler({0, 0, interAngle * float(i)}));
            SetAnchoredPosition(made, {});
            return made;
        };
        _circles.push_back({copy(circle_Go), copy(circle_Empty_Go)});
    }
}

void JRectTransformRotateZOrbitCircle::DoUpdate_Main(float t) {
    for (size_t k = 0; k < _circles.size(); ++k) {
        const float angle = Repeat(t * 360 + interAngle * float(k + 1), 360);
        _circles[k].empty_Tr->SetLocalRotation(Quaternion::Euler({0, 0, angle}));
        _circles[k].tr->SetLocalRotation(Quaternion::Euler({0, 0, i_CircleAniSpeedCurve.Evaluate(angle / 360) * 360}));
    }
}
