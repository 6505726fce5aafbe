/*
 * Turns the object by a curve, starting from the rotation that is kept when the run begins.
 */
#include "client/game/motion/JTrans_Rotation.h"

COMPONENT(JTrans_Rotation);

void JTrans_Rotation::OnPlay() {
    if (startFromLocalRotation) Object().SetLocalRotation(Quaternion::Euler(localRotation));
    _base = Object().LocalRotation();
    _playedAt = CurrentTime();
}

void JTrans_Rotation::DoUpdate_Main(float t) {
    // A curve value of 0.25 with a multiply of 2 gives 180 degrees.
    float angle = rotationCurve.Evaluate(t) * 360 * multiply;
    if (useMultiplyCurve) angle *= multiplyCurve.Evaluate(CurrentTime() - _playedAt);
    // From `_base` each time, so the angles of successive frames don't add up.
    Object().SetLocalRotation(Quaternion::Euler(axis * angle) * _base);
}
