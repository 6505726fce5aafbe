#pragma once

#include "client/game/motion/JTargetTransformFollower.h"

/// Turns its object to a target.
class JTargetTransformLookAt : public TargetTracker {
public:
    bool flipDirection = false;  // away from it

    void DoUpdate() override;

    FIELDS(JTargetTransformLookAt, flipDirection);
};
