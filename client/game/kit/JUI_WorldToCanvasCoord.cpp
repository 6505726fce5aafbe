#include "client/game/kit/JUI_WorldToCanvasCoord.h"

#include "engine/canvas/Canvas.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Camera.h"
#include "engine/view/Follow.h"

COMPONENT(JUI_WorldToCanvasCoord, 1000);  // when targets and cameras have moved

void JUI_WorldToCanvasCoord::Init(Ref<GameObject> target, Vector3 offsetInWorld, InGameGUILayerType layer) {
    targetTransform = target;
    away = offsetInWorld;
    _placed.reset();
    SetInGameGUILayerType(layer);
}

void JUI_WorldToCanvasCoord::SetInGameGUILayerType(InGameGUILayerType layer) {
    _inGameGUILayerType = layer;
    Refresh_Layer();
}

void JUI_WorldToCanvasCoord::Refresh_Layer() {
    _canvas = JInGameGUICanvas::Instance()->Get_Canvas_ByLayer(LayerType(_inGameGUILayerType));
    if (!_canvas || Object().Parent() == _canvas->Object()) return;
    Object().SetParent(_canvas->Object());
    PlaceAt({});
}

/// From the left bottom of the canvas.
void JUI_WorldToCanvasCoord::PlaceAt(Vector2 place) {
    Layout layout = Object().GetLayout();
    layout.anchors = {};
    layout.offset = place;
    Object().SetLayout(layout);
}

void JUI_WorldToCanvasCoord::OnEnable() {
    _enableUpdate = true;
    _placed.reset();
    Refresh_Layer();
}

void JUI_WorldToCanvasCoord::OnSpawnedAfterEnable() {
    Object().SetLocalPosition({});
    Object().SetLocalRotation({});
}

void JUI_WorldToCanvasCoord::OnLateFrame() {
    if (!_enableUpdate || !_canvas || !targetTransform) return;
    const auto place = Follow::PlaceOver(*_canvas, *targetTransform, targetTransform->Position() + away);
    if (!place || (_placed && IsNear(*place, *_placed))) return;
    PlaceAt(*place);
    _placed = place;
    _enableUpdate = !followOnce;
}

Vector2 JUI_WorldToCanvasCoord::WorldToCanvsCoord(Vector3 worldPos) {
    const Ref<Camera> camera = JInGameGUICanvas::Instance()->CachedInGameGUICamera();
    if (!camera) return {};
    return (camera->ToViewport(worldPos).XY() - Vector2{0.5f, 0.5f}) * Screen::Size();
}
