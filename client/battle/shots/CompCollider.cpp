/*
 * Keeps a circle at its target's place and notes whether the battle's camera sees that point. The
 * camera's view is worked out once a frame and shared by the circles of a world.
 */
#include "client/battle/shots/CompCollider.h"

#include <cmath>

#include "client/DOduradira/Services/JCamera.h"
#include "client/battle/control/BattleOrder.h"
#include "engine/objects/PerWorld.h"
#include "engine/view/Camera.h"

COMPONENT(CompCollider);
COMPONENT(CompCollider_CameraPlane, BattleOrder::kHitTargets - 2);  // when all has moved

namespace {

/// How the battle's camera sees this frame. A thousand circles ask.
struct BattleSight {
    int frame = -1;
    Sight sight;
};
PerWorld<BattleSight> battleSight;

bool IsSeenBy(const Camera& camera, Vector3 place) {
    // The exchange notes this frame and gives back the one noted before, so only the first circle
    // to ask in a frame works out the sight.
    if (std::exchange(battleSight->frame, Time::Frame()) != Time::Frame()) battleSight->sight = camera.Sees();
    const Rect& area = battleSight->sight.area;
    const Vector2 seen = battleSight->sight.ToPixel(place) - area.Corner();
    return seen.x > 0 && seen.x < area.width && seen.y > 0 && seen.y < area.height;
}

}  // namespace

void CompCollider_CameraPlane::ManualUpdate() {
    const Ref<Camera> camera = JCamera::IsNull() ? nullptr : JCamera::Instance()->CachedMainCamera();
    if (!camera || !targetTransform) return;
    const Vector3 place = targetTransform->Position();
    _isInCamera = IsSeenBy(*camera, place);
    if (targetTransform.Get() != &Object()) Object().SetPosition(place);
    convertedRadius = std::abs(radius * Object().Scale().x);  // last, so that its place is computed once
}
