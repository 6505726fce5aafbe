#include "client/battle/shots/CompCollider.h"

#include <cmath>

#include "client/DOduradira/Services/JCamera.h"
#include "client/battle/control/BattleOrder.h"
#include "engine/view/Camera.h"

COMPONENT(CompCollider);
COMPONENT(CompCollider_CameraPlane, BattleOrder::kHitTargets - 2);  // when all has moved

void CompCollider_CameraPlane::ManualUpdate() {
    const Ref<Camera> camera = JCamera::IsNull() ? nullptr : JCamera::Instance()->CachedMainCamera();
    if (!camera || !targetTransform) return;
    const Vector3 place = targetTransform->Position(), seen = camera->ToViewport(place);
    _isInCamera = seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1;
    convertedRadius = std::abs(radius * Object().Scale().x);
    if (targetTransform.Get() != &Object()) Object().SetPosition(place);
}
