/*
 * Holds one flag for each axis, all off unless set, with constants for all on and all off.
 */
#pragma once

#include "engine/base/Fields.h"

/// A switch for each axis.
struct BoolVector3 {
    static const BoolVector3 True, False;

    bool x = false, y = false, z = false;

    FIELDS(BoolVector3, x, y, z);
};

inline constexpr BoolVector3 BoolVector3::True{true, true, true};
inline constexpr BoolVector3 BoolVector3::False;
