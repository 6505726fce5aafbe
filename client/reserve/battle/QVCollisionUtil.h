#pragma once

#include "engine/math/Quaternion.h"

/// Whether shapes on the ground touch. Heights don't count, angles are degrees.
struct QVCollisionUtil {
    /// Not when they only meet at the edge.
    static bool CircleCircleCollision(Vector3 circleCenter1, float circleRadius1, Vector3 circleCenter2,
                                      float circleRadius2);
    static bool CircleRectangleCollision(Vector3 circleCenter, float circleRadius, Vector3 rectCenter, float rectWidth,
                                         float rectHeight, Quaternion rotation);
    static bool CircleSectorCollision(Vector3 circleCenter, float circleRadius, Vector3 sectorCenter,
                                      float sectorRadius, float sectorAngle, Vector3 sectorDirection);
    /// From the segment, and here heights count.
    static float PointLineDistance(Vector3 point, Vector3 lineStart, Vector3 lineEnd);
};
