#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/Util/Scene/LayerType.h"

class Camera;
class Canvas;

/// The two canvases for what follows the things of a battle, such as life bars. Each is shown while a camera is bound
/// to it, and drawn right after that.
class JInGameGUICanvas : public JCoreSingleton<JInGameGUICanvas> {
public:
    enum class InGameGUILayerType { InGameGUI = 16, InGameGUI2 = 17 };

    Ref<Camera> CachedInGameGUICamera() const { return _cameras[0]; }
    Ref<Camera> CachedInGameGUI2Camera() const { return _cameras[1]; }
    void SetCachedInGameGUICamera(Ref<Camera> camera) { Assgin_Camera(InGameGUILayerType::InGameGUI, camera); }
    void SetCachedInGameGUI2Camera(Ref<Camera> camera) { Assgin_Camera(InGameGUILayerType::InGameGUI2, camera); }
    /// Any other layer means the first canvas, and the camera is not remembered.
    void Assgin_Camera(InGameGUILayerType layer, Ref<Camera> camera);

    /// None for other layers.
    Ref<Canvas> Get_Canvas_ByLayer(LayerType layer) const;

    /// How far in front of its camera a canvas counts as lying, for who turns its points into the world's.
    void Set_PlaneDistance(InGameGUILayerType layer, float distance);
    /// For other layers, the last that was set.
    float PlaneDistance(InGameGUILayerType layer) const;

private:
    Ref<Camera> tempCamera;  // stands in until a battle has brought its own
    std::array<Ref<Canvas>, 2> inGameGuiCanvas_List;

    std::array<Ref<Camera>, 2> _cameras;
    float _defaultPlaneDistance = 10;
    std::array<float, 2> _planeDistances{10, 10};

    FIELDS(JInGameGUICanvas, tempCamera, inGameGuiCanvas_List);
};
NAMES(JInGameGUICanvas::InGameGUILayerType, InGameGUI, InGameGUI2);
