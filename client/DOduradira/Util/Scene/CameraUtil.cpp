/*
 * Casts a ray through each corner of the scaled view and returns where the four meet the plane.
 */
#include "client/DOduradira/Util/Scene/CameraUtil.h"

#include "engine/view/Camera.h"

std::array<Vector3, 4> CameraUtil::Get_CameraFrustum_ByPlane(Ref<Camera> camera, const Plane& plane, float scaleX,
                                                             float scaleY) {
    const auto seenAt = [&](float x, float y) {
        const Ray ray = camera->ToRay({x, y});
        const std::optional<float> distance = ray.DistanceTo(plane);
        return distance ? ray.PointAt(*distance) : camera->Object().Position();
    };
    // The scales work about the middle of the view: 1.5 gives edges at -0.25 and 1.25, 1 gives 0
    // and 1.
    const float left = (1 - scaleX) / 2, right = 1 - left, bottom = (1 - scaleY) / 2, top = 1 - bottom;
    return {seenAt(left, bottom), seenAt(right, bottom), seenAt(right, top), seenAt(left, top)};
}
