#include "engine/values/Random.h"

#include <cmath>
#include <random>

#include "engine/math/Scalars.h"

Random& Random::Shared() {
    static Random shared(std::random_device{}());
    return shared;
}

// SplitMix64: every seed is a good one, also 0 and neighbours of one another.
uint64_t Random::NextBits() {
    uint64_t bits = _state += 0x9e3779b97f4a7c15;
    bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
    bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
    return bits ^ bits >> 31;
}

uint64_t Random::Below(uint64_t count) {
    const uint64_t surplus = -count % count;  // these few draws would favour the small results
    uint64_t bits = NextBits();
    while (bits < surplus) bits = NextBits();
    return bits % count;
}

int64_t Random::NextInt64(int64_t low, int64_t high) {
    return low < high ? low + int64_t(Below(uint64_t(high - low))) : low;
}

float Random::NextFloat(float low, float high) {
    constexpr double kLastStep = (1 << 24) - 1;
    const double t = double(NextBits() >> 40) / kLastStep;
    return float(std::lerp(double{low}, double{high}, t));
}

double Random::NextDouble() { return double(NextBits() >> 11) * 0x1p-53; }

Vector2 Random::InUnitCircle() {
    const float angle = NextFloat(0, 2 * kPi), radius = std::sqrt(NextFloat());
    return Vector2{std::cos(angle), std::sin(angle)} * radius;
}

Vector3 Random::InUnitSphere() {
    const Vector3 direction = OnUnitSphere();
    return direction * std::cbrt(NextFloat());
}

Vector3 Random::OnUnitSphere() {
    const float angle = NextFloat(0, 2 * kPi), z = NextFloat(-1, 1), radius = std::sqrt(1 - z * z);
    return {std::cos(angle) * radius, std::sin(angle) * radius, z};
}
