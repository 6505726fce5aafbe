/*
 * While it may update, each late frame turns the target's place in the world into a place on the
 * canvas and moves the label there by its layout. A new target or a new enabling clears the
 * remembered place, so that the next placing is sure to be carried out. The views needed for this
 * are kept once for labels that ask in a row for the same layer and canvas.
 */
#include "client/game/kit/JUI_WorldToCanvasCoord.h"

#include "engine/canvas/Canvas.h"
#include "engine/math/VectorMath.h"
#include "engine/objects/PerWorld.h"
#include "engine/view/Camera.h"
#include "engine/view/Follow.h"
#include "engine/view/Overlay.h"

COMPONENT(JUI_WorldToCanvasCoord, 1000);  // when targets and cameras have moved

namespace {

/// How the last one that asked saw its target and its canvas. Hundreds of numbers ask for the same in each frame.
struct LastSight {
    int frame = -1;
    int32_t layer = 0;
    const Canvas* canvas = nullptr;
    std::optional<Sight> world;
    Sight onCanvas;

    static const LastSight& Of(const Canvas& canvas, const GameObject& target) {
        static PerWorld<LastSight> last;
        // The layer stands for the target here, so SightOf must give the same for targets of one
        // layer. There is a single entry: labels of two canvases that ask in turn compute it anew
        // each time, and the returned reference holds just until the next call.
        const bool isKnown = last->frame == Time::Frame() && last->layer == target.layer && last->canvas == &canvas;
        if (!isKnown) *last = {Time::Frame(), target.layer, &canvas, SightOf(target), canvas.Sees()};
        return *last;
    }
};

}  // namespace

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
    const LastSight& sight = LastSight::Of(*_canvas, *targetTransform);
    if (!sight.world) return;
    Vector2 place = Follow::PlaceOver(sight.onCanvas, *sight.world, targetTransform->Position() + away);
    // On a canvas 720 high with a headroom of 40, a label at 700 comes down to 680.
    if (headroom > 0) place.y = std::min(place.y, _canvas->Object().Size().y - headroom);
    // A target that stands still costs no new layout.
    if (_placed && IsNear(place, *_placed)) return;
    PlaceAt(place);
    _placed = place;
    _enableUpdate = !followOnce;
}

Vector2 JUI_WorldToCanvasCoord::WorldToCanvsCoord(Vector3 worldPos) {
    const Ref<Camera> camera = JInGameGUICanvas::Instance()->CachedInGameGUICamera();
    // Without a camera this gives zero, which is also the middle. On a screen of 1280 by 720
    // units, a place at (1000, 500) becomes (360, 140).
    if (!camera) return {};
    return Screen::ToUnits(camera->ToScreen(worldPos).XY()) - Screen::Size() / 2;
}
