/*
 * Moves, turns and blends vectors. The versions for Vector2 go through those for Vector3 with z at
 * 0. Turning combines Angle with TurningAxis into a quaternion, so the two must agree on the
 * shortest way, also for parallel and opposite directions.
 */
#include "engine/math/VectorMath.h"

#include <algorithm>

#include "engine/math/Quaternion.h"

namespace {

/// About which the shortest turn goes; for opposite directions, one of the many.
Vector3 TurningAxis(Vector3 from, Vector3 to) {
    const Vector3 axis = Cross(from, to);
    // Measured against both lengths, so that short vectors are not taken for parallel ones.
    if (axis.Length() > 1e-6f * from.Length() * to.Length()) return axis;
    // Picks a helper axis that `from` cannot be parallel to. Crossing twice then gives an axis at
    // right angles to `from`; for kForward it is kUp, so a reversal on level ground turns about y.
    const bool isSteep = std::abs(from.y) > std::max(std::abs(from.x), std::abs(from.z));
    const Vector3 across = isSteep ? Cross(from, Vector3::kForward) : Cross(Vector3::kUp, from);
    return across.Length() > 0 ? Cross(from, across / across.Length()) : Vector3();
}

}  // namespace

Vector2 Normalized(Vector2 v) { return Normalized(WithZ(v, 0)).XY(); }

Vector3 Normalized(Vector3 v) {
    const float length = v.Length();
    return length > kNegligibleLength ? v / length : Vector3();
}

Vector3 SlerpUnclamped(Vector3 from, Vector3 to, float t) {
    const Vector3 direction = Normalized(from);
    // Without a direction there is no arc, so the way is a straight line.
    if (direction == Vector3() || Normalized(to) == Vector3()) return LerpUnclamped(from, to, t);
    const Quaternion turn = Quaternion::AngleAxis(Angle(from, to) * t, TurningAxis(from, to));
    // Direction and length are blended apart: halfway from (2, 0, 0) to (0, 4, 0) lies at 45
    // degrees with length 3.
    return turn * direction * LerpUnclamped(from.Length(), to.Length(), t);
}

Vector2 MoveTowards(Vector2 from, Vector2 target, float longestStep) {
    return MoveTowards(WithZ(from, 0), WithZ(target, 0), longestStep).XY();
}

Vector3 MoveTowards(Vector3 from, Vector3 target, float longestStep) {
    const float distance = Distance(from, target);
    // The test for 0 matters when the step is negative, since the division would otherwise give
    // NaN.
    return distance == 0 || distance <= longestStep ? target : from + (target - from) / distance * longestStep;
}

Vector3 SmoothDamp(Vector3 from, Vector3 target, Vector3& velocity, float smoothSeconds, float deltaSeconds) {
    if (deltaSeconds <= 0) return from;
    const float stiffness = 2 / std::max(smoothSeconds, 1e-4f);
    // The exact solution of the spring rather than a small-step estimate, so long frames stay
    // stable. With smoothSeconds 1, an offset of 10 at rest becomes (10 + 20) * e^-2, about 4.06,
    // after one second.
    const float decay = std::exp(-stiffness * deltaSeconds);
    const Vector3 offset = from - target, pull = (velocity + offset * stiffness) * deltaSeconds;
    const Vector3 newOffset = (offset + pull) * decay;
    // A negative product means the target lies behind; the step then ends on it, at rest.
    const bool hasPassed = Dot(offset, newOffset) < 0;
    velocity = hasPassed ? Vector3() : (velocity - pull * stiffness) * decay;
    return hasPassed ? target : target + newOffset;
}

float Angle(Vector3 from, Vector3 to) {
    // Sine and cosine share the same factor, so neither vector needs length 1, and small angles
    // stay precise.
    const float sine = Cross(from, to).Length(), cosine = Dot(from, to);
    return sine == 0 && cosine == 0 ? 0 : std::min(ToDegrees(std::atan2(sine, cosine)), 180.f);
}

Vector3 RotateTowards(Vector3 from, Vector3 target, float mostDegrees) {
    return Quaternion::AngleAxis(std::min(Angle(from, target), mostDegrees), TurningAxis(from, target)) * from;
}
