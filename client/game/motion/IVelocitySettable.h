#pragma once

#include "engine/math/Vector.h"

/// Takes over from a mover that has arrived.
struct IVelocitySettable {
    virtual ~IVelocitySettable() = default;
    /// The direction has any length.
    virtual void Set_Velocity(Vector3 direction, float speed) = 0;
};
