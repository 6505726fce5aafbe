#pragma once

// Single numbers that move and blend. Angles are degrees.

inline constexpr float kPi = 3.14159265f;

constexpr float ToRadians(float degrees) { return degrees * (kPi / 180); }
constexpr float ToDegrees(float radians) { return radians * (180 / kPi); }
constexpr float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }

constexpr float LerpUnclamped(float from, float to, float t) { return from + (to - from) * t; }
constexpr float Lerp(float from, float to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
/// The t at which Lerp gives this value; 0 when both ends are the same.
constexpr float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

/// Equal but for the last few bits.
bool IsNear(float a, float b);
/// Lands exactly on the target.
float MoveTowards(float from, float target, float longestStep);
/// One step of a critically damped spring, which takes about `smoothSeconds` to arrive and never overshoots. Keep the
/// velocity for the next step.
float SmoothDamp(float from, float target, float& velocity, float smoothSeconds, float deltaSeconds);

/// Wrapped into [0, length), also from below.
float Repeat(float value, float length);
/// Back and forth between 0 and length.
float PingPong(float value, float length);
