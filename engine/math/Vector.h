/*
 * Supplies the plain vector arithmetic on which the rest of the maths builds. Operators work on
 * each component and return new values; the compound ones go through them, so each rule stands in
 * one place. Nothing here guards against zero lengths or divisors: callers that divide by a length
 * must check it first.
 */
#pragma once

#include <cmath>

#include "engine/base/Fields.h"

struct Vector2 {
    float x = 0, y = 0;

    float Length() const { return std::sqrt(x * x + y * y); }

    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator+(Vector2 v) const { return {x + v.x, y + v.y}; }
    constexpr Vector2 operator-(Vector2 v) const { return {x - v.x, y - v.y}; }
    // Component by component, as for scaling each axis on its own; for the scalar product use Dot.
    constexpr Vector2 operator*(Vector2 v) const { return {x * v.x, y * v.y}; }
    constexpr Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vector2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vector2& operator+=(Vector2 v) { return *this = *this + v; }
    constexpr Vector2& operator-=(Vector2 v) { return *this = *this - v; }
    constexpr Vector2& operator*=(float factor) { return *this = *this * factor; }
    // Exact, without any tolerance; IsNear in VectorMath.h allows for rounding.
    constexpr bool operator==(const Vector2&) const = default;

    FIELDS(Vector2, x, y);
};

/// The world is left-handed: x to the right, y up, z ahead.
struct Vector3 {
    float x = 0, y = 0, z = 0;

    // Only declared here, because the type is not complete until its closing brace; the values
    // follow below the struct.
    static const Vector3 kOne, kRight, kUp, kForward;

    constexpr Vector2 XY() const { return {x, y}; }
    // Enough for comparing distances without a root. Components from about 1.8e19 overflow when
    // squared, and Length is then infinite.
    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator+(Vector3 v) const { return {x + v.x, y + v.y, z + v.z}; }
    constexpr Vector3 operator-(Vector3 v) const { return {x - v.x, y - v.y, z - v.z}; }
    constexpr Vector3 operator*(Vector3 v) const { return {x * v.x, y * v.y, z * v.z}; }
    constexpr Vector3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vector3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }
    constexpr Vector3& operator+=(Vector3 v) { return *this = *this + v; }
    constexpr Vector3& operator-=(Vector3 v) { return *this = *this - v; }
    constexpr Vector3& operator*=(float factor) { return *this = *this * factor; }
    constexpr bool operator==(const Vector3&) const = default;

    FIELDS(Vector3, x, y, z);
};

inline constexpr Vector3 Vector3::kOne{1, 1, 1}, Vector3::kRight{1, 0, 0}, Vector3::kUp{0, 1, 0},
    Vector3::kForward{0, 0, 1};

// The cosine of the angle between them times both lengths: 0 at a right angle, negative beyond it.
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// At right angles to both, and zero when they are parallel. The order sets the sign: kRight with
// kUp gives kForward, kUp with kRight its opposite.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
