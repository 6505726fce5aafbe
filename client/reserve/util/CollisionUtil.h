#pragma once

#include <span>

#include "engine/math/Vector.h"

/// Where a polygon overlaps itself, every second layer is outside.
struct CollisionUtil {
    /// By x and y.
    static bool IsInside2DPolygon(Vector3 point, std::span<const Vector3> vertices);
    static bool IsInside2DPolygonXZ(Vector3 point, std::span<const Vector3> vertices);
};
