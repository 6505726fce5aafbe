/*
 * Makes rotations from angles and reads the angles back. Euler chains three turns about the axes;
 * EulerAngles turns the three axes by the finished rotation and measures where they point.
 */
#include "engine/math/Quaternion.h"

#include <algorithm>
#include <numbers>

namespace {

constexpr double kRadiansPerDegree = std::numbers::pi / 180;

float DegreesWithinTurn(double radians) {
    // Brings -90 to 270. A tiny negative angle can round to 360 here, which the next line makes 0;
    // adding 0.f there turns -0 into 0.
    const auto degrees = float(radians / kRadiansPerDegree + (radians < 0 ? 360 : 0));
    return degrees < 360 ? degrees + 0.f : 0;
}

}  // namespace

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    const float length = axis.Length();
    if (length == 0) return {};
    const double half = degrees * kRadiansPerDegree / 2;
    // Dividing by the length lets the axis have any length but 0 and still gives a unit
    // quaternion.
    const Vector3 part = axis * (float(std::sin(half)) / length);
    return {part.x, part.y, part.z, float(std::cos(half))};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    return AngleAxis(degrees.y, Vector3::kUp) * AngleAxis(degrees.x, Vector3::kRight) *
           AngleAxis(degrees.z, Vector3::kForward);
}

Vector3 Quaternion::EulerAngles() const {
    const Vector3 right = *this * Vector3::kRight, up = *this * Vector3::kUp, ahead = *this * Vector3::kForward;
    const double level = std::hypot(ahead.x, ahead.z);
    const float pitch = DegreesWithinTurn(std::atan2(-ahead.y, level));
    // Straight up or down, turns about y and about z are the same: y gets it all.
    if (level < 1e-4) return {pitch, DegreesWithinTurn(std::atan2(-right.z, right.x)), 0};
    // Pitch stays within 90 degrees of level, so other angles for the same rotation can come back:
    // Euler's (100, 0, 0) is read as (80, 180, 180).
    return {pitch, DegreesWithinTurn(std::atan2(ahead.x, ahead.z)), DegreesWithinTurn(std::atan2(right.y, up.y))};
}
