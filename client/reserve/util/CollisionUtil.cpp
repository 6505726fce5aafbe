/*
 * Tests by ray casting whether a point lies in a polygon; the second axis is a member pointer, so
 * one routine serves both planes.
 */
#include "client/reserve/util/CollisionUtil.h"

namespace {

/// Counts the edges that pass to the right of the point.
bool IsInside(Vector3 point, std::span<const Vector3> vertices, float Vector3::* up) {
    bool isInside = false;
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 a = vertices[i], b = vertices[(i + 1) % vertices.size()];
        // An edge counts only if its ends lie on different sides of the point's height, which also
        // keeps the divisor below from being 0.
        if ((a.*up > point.*up) == (b.*up > point.*up)) continue;
        if (point.x < (b.x - a.x) * (point.*up - a.*up) / (b.*up - a.*up) + a.x) isInside = !isInside;
    }
    return isInside;
}

}  // namespace

bool CollisionUtil::IsInside2DPolygon(Vector3 point, std::span<const Vector3> vertices) {
    return IsInside(point, vertices, &Vector3::y);
}

bool CollisionUtil::IsInside2DPolygonXZ(Vector3 point, std::span<const Vector3> vertices) {
    return IsInside(point, vertices, &Vector3::z);
}
