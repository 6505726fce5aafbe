/*
 * Each late frame turns the object about z, to the heading from _prevPos to its present position.
 */
#include "client/reserve/battle/TrailHeadDirection.h"

#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(TrailHeadDirection);

void TrailHeadDirection::OnLateFrame() {
    constexpr float kShortestWay = 0.01f;
    const Vector3 way = Object().Position() - std::exchange(_prevPos, Object().Position());
    if (way.Length() <= kShortestWay) return;
    // A step along +y gives 90 degrees.
    Object().SetRotation(Quaternion::Euler({0, 0, ToDegrees(std::atan2(way.y, way.x))}));
}
