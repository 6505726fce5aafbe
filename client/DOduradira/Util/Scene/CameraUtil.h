#pragma once

#include <array>

#include "engine/base/Ref.h"
#include "engine/math/Color.h"
#include "engine/math/Ray.h"

class Camera;

struct CameraUtil {
    /// The edges of what a camera sees.
    enum class eDirection { Left, Right, Top, Botton };

    /// Where the corners of its view, widened by the scales, meet the plane: left lower, right lower, right upper, left
    /// upper. One may lie behind the camera, and is the camera's own position when its ray runs along the plane.
    static std::array<Vector3, 4> Get_CameraFrustum_ByPlane(Ref<Camera> camera, const Plane& plane, float scaleX = 1,
                                                            float scaleY = 1);

    // The same points. Their outline and its center lines show only in an editor's view of the scene.
    static std::array<Vector3, 4> Draw_CameraFrustum_ByPlane(Ref<Camera> camera, const Plane& plane, Color /*color*/,
                                                             bool /*showCenterLine*/, Color /*centerLineColor*/,
                                                             float scaleX = 1, float scaleY = 1) {
        return Get_CameraFrustum_ByPlane(camera, plane, scaleX, scaleY);
    }
    /// On the ground.
    static std::array<Vector3, 4> Draw_CameraFrustum_ByHorizonPlane(Ref<Camera> camera, Color color,
                                                                    bool showCenterLine, Color centerLineColor,
                                                                    float scaleX = 1, float scaleY = 1) {
        return Draw_CameraFrustum_ByPlane(camera, {}, color, showCenterLine, centerLineColor, scaleX, scaleY);
    }
};
