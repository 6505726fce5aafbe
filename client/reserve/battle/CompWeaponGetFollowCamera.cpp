/*
 * Eases a camera toward a place beside its target, late in each frame.
 */
#include "client/reserve/battle/CompWeaponGetFollowCamera.h"

#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompWeaponGetFollowCamera);

/// Does nothing, for templates that name it.
class CompWeaponGetController : public Component {
    FIELDS(CompWeaponGetController);
};

COMPONENT(CompWeaponGetController);

void CompWeaponGetFollowCamera::SmoothDampCamera() {
    if (!mainCamera || !target) return;
    // The distance turns with the target: {0, 1, -3} stays one up and three behind it, whichever
    // way it faces.
    const Vector3 desired = target->Position() + target->Rotation() * defaultDistance;
    const Vector3 place = SmoothDamp(mainCamera->Position(), desired, _velocity, dampDistanceTime, GetDeltaTime());
    mainCamera->SetPosition(place);
    // Aims from the eased place, not the desired one, so the target stays centred while the camera
    // lags.
    mainCamera->SetRotation(LookRotation(target->Position() - place));
}

Routine CompWeaponGetFollowCamera::WaitForSeconds(float duration) const {
    if (isUnscaledTime) {
        co_await RealSeconds(duration);
    } else {
        co_await Seconds(duration);
    }
}
