#include "client/DOduradira/Services/JCamera.h"

namespace {

/// A canvas is drawn after the camera of its layer, and has no distance from it. So all that a screen needs in order to
/// lie where its layer says, even in a scene without the kernel, is that these cameras are there.
class JUI_AssignCameraToCanvasByLayer : public Component {
public:
    void OnAwake() override { JCamera::Create(); }

    FIELDS(JUI_AssignCameraToCanvasByLayer);
};
COMPONENT(JUI_AssignCameraToCanvasByLayer);

}  // namespace
