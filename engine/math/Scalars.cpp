/*
 * Compares, moves and wraps single numbers; SmoothDamp borrows the vector version by laying its
 * values along x.
 */
#include "engine/math/Scalars.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/math/VectorMath.h"

bool IsNear(float a, float b) {
    // Grows with the numbers: about 0.001 at 1000. The lower bound keeps it above 0 near zero.
    const float tolerance = std::max(1e-6f * std::max(std::abs(a), std::abs(b)), std::numeric_limits<float>::min());
    return a == b || std::abs(a - b) < tolerance;
}

float MoveTowards(float from, float target, float longestStep) {
    if (std::abs(target - from) <= longestStep) return target;
    return target > from ? from + longestStep : from - longestStep;
}

float SmoothDamp(float from, float target, float& velocity, float smoothSeconds, float deltaSeconds) {
    Vector3 along{velocity};
    const float reached = SmoothDamp(Vector3{from}, Vector3{target}, along, smoothSeconds, deltaSeconds).x;
    velocity = along.x;
    return reached;
}

float Repeat(float value, float length) {
    float rest = std::fmod(value, length);
    // fmod keeps the sign of the value: -1 in a length of 3 leaves -1, which becomes 2. If the sum
    // rounds up to the length, or a length of 0 gives NaN, the result is 0.
    if (rest < 0) rest += length;
    return rest < length ? rest : 0;
}

// With length 3, a value of 4 is 1 past the turn and gives 2.
float PingPong(float value, float length) { return length - std::abs(Repeat(value, length * 2) - length); }
