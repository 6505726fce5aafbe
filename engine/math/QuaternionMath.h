#pragma once

#include "engine/math/Quaternion.h"

// Rotations that aim and blend. All take the shorter way round.

constexpr float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
/// Less than about a sixth of a degree apart.
inline bool IsNear(Quaternion a, Quaternion b) { return std::abs(Dot(a, b)) > 0.999999f; }
Quaternion Normalized(Quaternion q);

/// Turns z to `forward`, and y as near to `up` as it can. No rotation when `forward` is zero, however short it may be
/// otherwise.
Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::kUp);

/// From 0 to 180 degrees.
float Angle(Quaternion from, Quaternion to);
/// At an even speed; t is clamped.
Quaternion Slerp(Quaternion from, Quaternion to, float t);
/// Slerp's way for less work, a little faster in the middle; t is clamped.
Quaternion Nlerp(Quaternion from, Quaternion to, float t);
/// Lands exactly on the target.
Quaternion RotateTowards(Quaternion from, Quaternion target, float mostDegrees);
