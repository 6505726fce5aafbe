#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/Util/Scene/LayerType.h"

class Camera;

/// Remembers the main camera of the scene, and has a camera for each layer of the interface. A canvas is drawn after
/// the camera of its layer, so giving it the layer is all that binds it: 5 for screens, 25 for popups, 29 above those.
class JCamera : public JCoreSingleton<JCamera> {
public:
    /// From back to front. Each is the number of its layer.
    enum class JUICameraType {
        UI = 5,
        UI_3D = 20,
        UI_3DOver,
        UIOver,
        UIOver_3D,
        UIOver_3DOver,
        UIPopup,
        UITalkingScene,
        UITalkingScene_3D,
        UITalkingScene_3DOver,
        UITop
    };

    Ref<Camera> CachedMainCamera() const { return _cachedMainCamera; }
    /// The scene has a main camera, and a window has switched it off. Passing sparks and numbers need not be made then.
    static bool IsSceneCovered();
    /// One without the tag "MainCamera" counts as none, and nobody is told.
    void SetCachedMainCamera(Ref<Camera> camera);
    Event<Ref<Camera>> OnSetCachedMainCamera;

    /// None for a layer that is not of the interface.
    Ref<Camera> Get_UICamera_ByLayer(LayerType layer) const;
    Ref<Camera> Get_UICamera_ByLayer(JUICameraType type) const { return Get_UICamera_ByLayer(LayerType(type)); }

private:
    void OnCreated() override;

    Ref<Camera> ui_Camera, ui_3D_Camera, ui_3DOver_Camera;
    Ref<Camera> uiOver_Camera, uiOver_3D_Camera, uiOver_3DOver_Camera;
    Ref<Camera> uiPopup_Camera;
    Ref<Camera> uiTalkingScene_Camera, uiTalkingScene_3D_Camera, uiTalkingScene_3DOver_Camera;
    Ref<Camera> uiTop_Camera;

    Ref<Camera> _cachedMainCamera;

    FIELDS(JCamera, ui_Camera, ui_3D_Camera, ui_3DOver_Camera, uiOver_Camera, uiOver_3D_Camera, uiOver_3DOver_Camera,
           uiPopup_Camera, uiTalkingScene_Camera, uiTalkingScene_3D_Camera, uiTalkingScene_3DOver_Camera, uiTop_Camera);
};
NAMES(JCamera::JUICameraType, UI, UI_3D, UI_3DOver, UIOver, UIOver_3D, UIOver_3DOver, UIPopup, UITalkingScene,
      UITalkingScene_3D, UITalkingScene_3DOver, UITop);
