#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/math/Color.h"

/// A colour over the times 0 to 1, blended evenly from key to key.
struct Gradient {
    struct Key {
        float time = 0;
        Color color;

        FIELDS(Key, time, color);
    };

    std::vector<Key> keys;  // in the order of their times

    /// Beyond the keys, the nearest one's colour; white without keys.
    Color Evaluate(float time) const;

    FIELDS(Gradient, keys);
};
