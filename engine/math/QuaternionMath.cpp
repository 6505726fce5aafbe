/*
 * Aims, compares and blends rotations. Slerp and Nlerp differ only in the weights they hand to
 * Weighted, which picks the shorter way and restores unit length; RotateTowards turns its limit in
 * degrees into a share for Slerp.
 */
#include "engine/math/QuaternionMath.h"

#include "engine/math/VectorMath.h"

namespace {

Vector3 AxisOf(Quaternion q) { return {q.x, q.y, q.z}; }

/// The sum of both with these weights, as a rotation.
Quaternion Weighted(Quaternion a, float ofA, Quaternion b, float ofB) {
    // A quaternion and its negative are the same rotation; flipping one weight keeps the blend
    // from going the long way round.
    if (Dot(a, b) < 0) ofB = -ofB;
    const Vector3 axis = AxisOf(a) * ofA + AxisOf(b) * ofB;
    return Normalized(Quaternion{axis.x, axis.y, axis.z, a.w * ofA + b.w * ofB});
}

}  // namespace

Quaternion Normalized(Quaternion q) {
    const float length = std::sqrt(Dot(q, q));
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : Quaternion();
}

Quaternion LookRotation(Vector3 forward, Vector3 up) {
    const float level = std::hypot(forward.x, forward.z);
    if (level == 0 && forward.y == 0) return {};
    const float yaw = level == 0 ? 0 : ToDegrees(std::atan2(forward.x, forward.z));
    const Quaternion aim = Quaternion::Euler({ToDegrees(std::atan2(-forward.y, level)), yaw, 0});
    // Seen from the aimed rotation, only the x and y of `up` can be met by a roll about z. If
    // hardly any is left, `up` runs along `forward` or is zero, and no roll is better than
    // another.
    const Vector2 seenUp = (aim.Inverse() * up).XY();
    if (seenUp.Length() <= kNegligibleLength * up.Length()) return aim;
    return aim * Quaternion::AngleAxis(ToDegrees(std::atan2(-seenUp.x, seenUp.y)), Vector3::kForward);
}

float Angle(Quaternion from, Quaternion to) {
    const Quaternion turn = from.Inverse() * to;
    // The vector part and w are the sine and cosine of half the angle. Without the sign of w the
    // half stays within 90 degrees, so the result is within 180.
    return ToDegrees(2 * std::atan2(AxisOf(turn).Length(), std::abs(turn.w)));
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
    // Between equal rotations both sines below would be 0, and Weighted would return no rotation
    // at all.
    if (IsNear(from, to)) return Nlerp(from, to, t);
    const float half = ToRadians(Angle(from, to)) / 2;
    t = Clamp01(t);
    // The usual division by the sine of `half` is left out, as Weighted normalizes anyway.
    return Weighted(from, std::sin((1 - t) * half), to, std::sin(t * half));
}

Quaternion Nlerp(Quaternion from, Quaternion to, float t) { return Weighted(from, 1 - Clamp01(t), to, Clamp01(t)); }

Quaternion RotateTowards(Quaternion from, Quaternion target, float mostDegrees) {
    const float angle = Angle(from, target);
    return IsNear(from, target) || angle <= mostDegrees ? target : Slerp(from, target, mostDegrees / angle);
}
