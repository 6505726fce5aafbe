/*
 * Binds battle cameras to two canvases and keeps a plane distance for each. Assgin_Camera stores
 * the camera, makes it draw the layer of the canvas, and shows or hides that canvas. IndexOf turns
 * a layer into the index that the arrays share.
 */
#include "client/DOduradira/Services/JInGameGUICanvas.h"

#include "engine/canvas/Canvas.h"
#include "engine/view/Camera.h"

COMPONENT(JInGameGUICanvas);

namespace {

/// Of the canvas on this layer.
std::optional<size_t> IndexOf(auto layer) {
    if (LayerType(layer) == LayerType::InGameGUI) return 0;
    if (LayerType(layer) == LayerType::InGameGUI2) return 1;
    return std::nullopt;
}

}  // namespace

void JInGameGUICanvas::Assgin_Camera(InGameGUILayerType layer, Ref<Camera> camera) {
    tempCamera->Object().SetActive(false);
    const std::optional<size_t> index = IndexOf(layer);
    if (index) _cameras[*index] = camera;

    GameObject& canvas = inGameGuiCanvas_List[index.value_or(0)]->Object();
    // The bit is added to the mask, so the camera still draws what it drew before.
    if (camera) camera->layers |= 1u << canvas.layer;
    canvas.SetActive(bool(camera));
}

Ref<Canvas> JInGameGUICanvas::Get_Canvas_ByLayer(LayerType layer) const {
    const std::optional<size_t> index = IndexOf(layer);
    return index ? inGameGuiCanvas_List[*index] : nullptr;
}

void JInGameGUICanvas::Set_PlaneDistance(InGameGUILayerType layer, float distance) {
    // This changes for a known layer too, while the other canvas keeps its own distance.
    _defaultPlaneDistance = distance;
    if (const std::optional<size_t> index = IndexOf(layer)) _planeDistances[*index] = distance;
}

float JInGameGUICanvas::PlaneDistance(InGameGUILayerType layer) const {
    const std::optional<size_t> index = IndexOf(layer);
    return index ? _planeDistances[*index] : _defaultPlaneDistance;
}
