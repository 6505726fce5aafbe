/*
 * Sets up the cameras of the interface and keeps the main camera of the scene for others to ask
 * about. OnCreated walks the layer numbers and lets Get_UICamera_ByLayer pick those that have a
 * camera, so a new layer needs a case there to be set up at all. SetCachedMainCamera stores what
 * IsSceneCovered later asks.
 */
#include "client/DOduradira/Services/JCamera.h"

#include "engine/view/Camera.h"

COMPONENT(JCamera);

namespace {

constexpr int32_t kFirstOrder = 100;                        // after the cameras of any scene
constexpr float kHalfHeight = 360 / Sight::kUnitsPerMetre;  // so figures are as large as on a canvas

}  // namespace

void JCamera::OnCreated() {
    for (int32_t layer = 0; layer < 32; ++layer) {
        const Ref<Camera> camera = Get_UICamera_ByLayer(LayerType(layer));
        if (!camera) continue;
        camera->layers = 1u << layer;
        // Layer 5 gets order 105 and layer 29 gets 129, so the higher layer is drawn over the
        // lower.
        camera->order = kFirstOrder + layer;
        camera->orthographicSize = kHalfHeight;
    }
}

bool JCamera::IsSceneCovered() {
    // IsNull is asked first, so no instance is fetched when there is none. Without a service or a
    // main camera the scene counts as not covered.
    const Ref<Camera> camera = IsNull() ? nullptr : Instance()->CachedMainCamera();
    return camera && !camera->IsRunning();
}

void JCamera::SetCachedMainCamera(Ref<Camera> camera) {
    _cachedMainCamera = camera && camera->Object().tag == "MainCamera" ? camera : nullptr;
    if (_cachedMainCamera) OnSetCachedMainCamera.Raise(camera);
}

Ref<Camera> JCamera::Get_UICamera_ByLayer(LayerType layer) const {
    switch (layer) {
        case LayerType::UI: return ui_Camera;
        case LayerType::UI_3D: return ui_3D_Camera;
        case LayerType::UI_3DOver: return ui_3DOver_Camera;
        case LayerType::UIOver: return uiOver_Camera;
        case LayerType::UIOver_3D: return uiOver_3D_Camera;
        case LayerType::UIOver_3DOver: return uiOver_3DOver_Camera;
        case LayerType::UIOver2: return uiPopup_Camera;
        case LayerType::UITalkingScene: return uiTalkingScene_Camera;
        case LayerType::UITalkingScene_3D: return uiTalkingScene_3D_Camera;
        case LayerType::UITalkingScene_3DOver: return uiTalkingScene_3DOver_Camera;
        case LayerType::UITop: return uiTop_Camera;
        default: return nullptr;
    }
}
