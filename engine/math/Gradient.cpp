/*
 * Finds the keys on both sides of a time and blends their colours by how far the time lies between
 * them.
 */
#include "engine/math/Gradient.h"

#include <algorithm>

#include "engine/math/ColorMath.h"

Color Gradient::Evaluate(float time) const {
    if (keys.empty()) return {};
    time = Clamp01(time);
    // Relies on the keys being in order; a time exactly on a key gives that key's colour.
    const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return keys.front().color;
    const Key& previous = next[-1];
    if (next == keys.end()) return previous.color;
    return Lerp(previous.color, next->color, InverseLerp(previous.time, next->time, time));
}
