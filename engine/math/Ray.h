#pragma once

#include <optional>

#include "engine/math/Vector.h"

struct Plane {
    Vector3 normal = Vector3::kUp;
    Vector3 point;  // any that lies in it
};

/// Distances along it count in lengths of its direction.
struct Ray {
    Vector3 origin;
    Vector3 direction = Vector3::kForward;

    constexpr Vector3 PointAt(float distance) const { return origin + direction * distance; }

    /// Negative when the plane lies behind the origin; none when the ray runs along it.
    std::optional<float> DistanceTo(const Plane& plane) const {
        const float approach = Dot(direction, plane.normal);
        if (std::abs(approach) <= 1e-6f * direction.Length() * plane.normal.Length()) return std::nullopt;
        return Dot(plane.point - origin, plane.normal) / approach;
    }
};
