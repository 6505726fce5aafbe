#pragma once

#include <array>

#include "engine/base/Ref.h"
#include "engine/math/Ray.h"

class Camera;

struct CameraUtil {
    /// The edges of what a camera sees.
    enum class eDirection { Left, Right, Top, Botton };

    /// Where the corners of its view, widened by the scales, meet the plane: left lower, right lower, right upper, left
    /// upper. One may lie behind the camera, and is the camera's own position when its ray runs along the plane.
    static std::array<Vector3, 4> Get_CameraFrustum_ByPlane(Ref<Camera> camera, const Plane& plane, float scaleX = 1,
                                                            float scaleY = 1);
};
