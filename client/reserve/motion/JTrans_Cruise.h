#pragma once

#include "client/game/motion/IVelocitySettable.h"
#include "client/game/motion/JPlayableMono.h"

/// Flies on evenly, in game time whatever `unscaledTime` says.
class JTrans_Cruise : public JPlayUpdateMono, public IVelocitySettable {
public:
    float speed = 0;
    Vector3 direction;                     // without one, it plays along its forward axis
    bool applyDirectionToRotation = true;  // it levels itself, and its forward axis counts in place of `direction`
    bool autoPlayWhenGetVelocity = true;

    void Set_Direction(Vector3 newDirection);
    void Set_Speed(float newSpeed) { speed = newSpeed; }
    void Set_Velocity(Vector3 newDirection, float newSpeed) override;

    void Play() override;
    void DoUpdate() override;

    FIELDS(JTrans_Cruise, speed, direction, applyDirectionToRotation, autoPlayWhenGetVelocity);
    ACTIONS(JTrans_Cruise, Set_Speed);
};
