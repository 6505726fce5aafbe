/*
 * Turns its object along the line to the tracked target, or the opposite way when flipped.
 */
#include "client/reserve/motion/JTargetTransformLookAt.h"

#include "client/game/motion/JTargetTransformFollower.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(JTargetTransformLookAt, 30);

void JTargetTransformLookAt::DoUpdate() {
    const std::optional<Pose> target = ReadTarget();
    // Standing on the target leaves no direction to turn to, so the rotation stays.
    if (!target || IsNear(Object().Position(), target->position)) return;
    const Vector3 way = target->position - Object().Position();
    Object().SetRotation(Turned(Object().Rotation(), LookRotation(flipDirection ? -way : way)));
}
