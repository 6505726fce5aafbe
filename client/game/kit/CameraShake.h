#pragma once

#include "engine/Component.h"

/// Shakes its object, which is or holds a camera, around its first place.
class CameraShake : public Component {
public:
    /// Seconds of game time; `magnitude` in metres. In place of a shake that still runs.
    void StartShake(float duration, float magnitude, float fadeIn, float fadeOut);

    void OnAwake() override { _originalLocalPos = Object().LocalPosition(); }

private:
    Routine CR_Shake(float duration, float magnitude, float fadeIn, float fadeOut);

    Vector3 _originalLocalPos;
    RoutineHandle _running;

    FIELDS(CameraShake);
};
