#pragma once

#include "engine/Component.h"
#include "engine/objects/Time.h"

/// Keeps a camera behind something, looking at it.
class CompWeaponGetFollowCamera : public Component {
public:
    Ref<GameObject> mainCamera, target;
    Vector3 defaultDistance{0, 1, -3};  // as the target is turned
    float dampDistanceTime = 0.2f;      // seconds
    float dampRotaionTime = 0.3f;       // nothing reads it
    bool isUnscaledTime = false;        // until it starts: it runs on real time

    float GetDeltaTime() const { return isUnscaledTime ? Time::UnscaledDelta() : Time::Delta(); }
    Routine WaitForSeconds(float duration) const;

    void OnStart() override { isUnscaledTime = true; }
    void OnLateFrame() override { SmoothDampCamera(); }

private:
    void SmoothDampCamera();

    Vector3 _velocity;

    FIELDS(CompWeaponGetFollowCamera, mainCamera, target, defaultDistance, dampDistanceTime, dampRotaionTime,
           isUnscaledTime);
};
