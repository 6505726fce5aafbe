#pragma once

#include "engine/math/Scalars.h"
#include "engine/math/Vector.h"

// What Scalars.h does, for points and directions, and what only they can do.

/// A vector that is no longer has no direction, and points that are no further apart count as one.
inline constexpr float kNegligibleLength = 1e-5f;

constexpr Vector3 WithZ(Vector2 v, float z) { return {v.x, v.y, z}; }
constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vector2 a, Vector2 b) { return (b - a).Length(); }
inline float Distance(Vector3 a, Vector3 b) { return (b - a).Length(); }
constexpr bool IsNear(Vector3 a, Vector3 b) { return (b - a).SquaredLength() < kNegligibleLength * kNegligibleLength; }
constexpr bool IsNear(Vector2 a, Vector2 b) { return IsNear(WithZ(a, 0), WithZ(b, 0)); }

/// Of length 1, or zero when it has no direction.
Vector2 Normalized(Vector2 v);
Vector3 Normalized(Vector3 v);

constexpr Vector2 LerpUnclamped(Vector2 from, Vector2 to, float t) { return from + (to - from) * t; }
constexpr Vector3 LerpUnclamped(Vector3 from, Vector3 to, float t) { return from + (to - from) * t; }
constexpr Vector2 Lerp(Vector2 from, Vector2 to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
constexpr Vector3 Lerp(Vector3 from, Vector3 to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
/// On an arc about the origin: direction and length each change evenly.
Vector3 SlerpUnclamped(Vector3 from, Vector3 to, float t);

Vector2 MoveTowards(Vector2 from, Vector2 target, float longestStep);
Vector3 MoveTowards(Vector3 from, Vector3 target, float longestStep);
Vector3 SmoothDamp(Vector3 from, Vector3 target, Vector3& velocity, float smoothSeconds, float deltaSeconds);

/// From 0 to 180; 0 when one is zero.
float Angle(Vector3 from, Vector3 to);
/// Keeps its length.
Vector3 RotateTowards(Vector3 from, Vector3 target, float mostDegrees);
