#pragma once

#include "engine/math/Vector.h"

/// A rotation. Angles are degrees; a positive turn about y takes z towards x.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    static Quaternion AngleAxis(float degrees, Vector3 axis);
    /// Turns about z first, then about x, then about y.
    static Quaternion Euler(Vector3 degrees);
    /// What Euler makes this from, each in [0, 360).
    Vector3 EulerAngles() const;

    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }

    /// First the right one, then this.
    constexpr Quaternion operator*(Quaternion q) const {
        return {w * q.x + x * q.w + y * q.z - z * q.y, w * q.y + y * q.w + z * q.x - x * q.z,
                w * q.z + z * q.w + x * q.y - y * q.x, w * q.w - x * q.x - y * q.y - z * q.z};
    }
    constexpr Vector3 operator*(Vector3 v) const {
        const Vector3 axis{x, y, z}, twice = Cross(axis, v) * 2;
        return v + twice * w + Cross(axis, twice);
    }
    constexpr bool operator==(const Quaternion&) const = default;

    FIELDS(Quaternion, x, y, z, w);
};
