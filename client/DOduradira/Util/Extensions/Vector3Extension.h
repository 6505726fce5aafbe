#pragma once

#include "engine/math/VectorMath.h"

/// Its shadow on the ground.
constexpr Vector3 WithoutY(Vector3 v) { return {v.x, 0, v.z}; }
inline bool IsNaN(Vector3 v) { return std::isnan(v.x) || std::isnan(v.y) || std::isnan(v.z); }

inline float GetDistance(Vector3 source, Vector3 dest) { return Distance(source, dest); }
inline float GetDistanceIgnoreY(Vector3 source, Vector3 dest) { return WithoutY(dest - source).Length(); }

// The square of the distance, whatever the name says.
constexpr float GetSqrtDistance(Vector3 source, Vector3 dest) { return (dest - source).SquaredLength(); }
constexpr float GetSqrtDistanceIgnoreY(Vector3 source, Vector3 dest) { return WithoutY(dest - source).SquaredLength(); }

// Of length 1, or zero when the two count as one point.
inline Vector3 GetDirection(Vector3 source, Vector3 dest) { return Normalized(dest - source); }
inline Vector3 GetDirectionIgnoreY(Vector3 source, Vector3 dest) { return Normalized(WithoutY(dest - source)); }
