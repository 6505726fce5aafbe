/*
 * Tests circles on the XZ plane against circles, rectangles and sectors, and measures how far a
 * point is from a segment. The sector test leans on that distance for its straight sides.
 */
#include "client/reserve/battle/QVCollisionUtil.h"

#include <algorithm>

#include "engine/math/VectorMath.h"

namespace {

Vector3 Flat(Vector3 v) { return {v.x, 0, v.z}; }

}  // namespace

bool QVCollisionUtil::CircleCircleCollision(Vector3 circleCenter1, float circleRadius1, Vector3 circleCenter2,
                                            float circleRadius2) {
    return Flat(circleCenter2 - circleCenter1).Length() < circleRadius1 + circleRadius2;
}

bool QVCollisionUtil::CircleRectangleCollision(Vector3 circleCenter, float circleRadius, Vector3 rectCenter,
                                               float rectWidth, float rectHeight, Quaternion rotation) {
    // Turning the offset back by the rotation lines the rectangle up with the axes, so clamping
    // finds its nearest point. With width 2, height 6 and the circle at x = 3, that point is x =
    // 1, and a radius of 2 just touches.
    const Vector3 centre = Flat(rotation.Inverse() * (circleCenter - rectCenter));
    const Vector3 nearest{std::clamp(centre.x, -rectWidth / 2, rectWidth / 2), 0,
                          std::clamp(centre.z, -rectHeight / 2, rectHeight / 2)};
    return circleRadius >= Distance(centre, nearest);
}

bool QVCollisionUtil::CircleSectorCollision(Vector3 circleCenter, float circleRadius, Vector3 sectorCenter,
                                            float sectorRadius, float sectorAngle, Vector3 sectorDirection) {
    const Vector3 way = Flat(circleCenter - sectorCenter), direction = Normalized(Flat(sectorDirection));
    if (way.Length() > circleRadius + sectorRadius) return false;
    // The angle spans both sides of the direction: 90 degrees reach 45 to each.
    if (Angle(way, direction) <= sectorAngle / 2) return true;
    // A centre outside the angle can still overlap a straight side.
    const auto touchesEdge = [&](float degrees) {
        const Vector3 edge = Quaternion::AngleAxis(degrees, Vector3::kUp) * direction * sectorRadius;
        return circleRadius >= PointLineDistance(circleCenter, sectorCenter, sectorCenter + edge);
    };
    return touchesEdge(-sectorAngle / 2) || touchesEdge(sectorAngle / 2);
}

float QVCollisionUtil::PointLineDistance(Vector3 point, Vector3 lineStart, Vector3 lineEnd) {
    const Vector3 line = lineEnd - lineStart;
    // A segment without length would divide by zero below.
    if (line.SquaredLength() == 0) return Distance(point, lineStart);
    // Clamping keeps to the ends: on a line from 0 to 10, point 15 gives 1.5, cut to 1, so
    // distance 5.
    const float t = Clamp01(Dot(point - lineStart, line) / line.SquaredLength());
    return Distance(point, lineStart + line * t);
}
