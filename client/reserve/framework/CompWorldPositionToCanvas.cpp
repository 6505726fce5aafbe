/*
 * Ties objects in the world to places on a canvas. The first component puts its object over a
 * target anew each late frame, on a canvas or in the world. The second moves its object once, from
 * where it stands towards a canvas element, and calls back when its time is over. Its Init has to
 * come first, since until then its frames do nothing.
 */
#include "client/reserve/framework/CompWorldPositionToCanvas.h"

#include "engine/math/VectorMath.h"
#include "engine/objects/Time.h"
#include "engine/values/Unicode.h"
#include "engine/view/Camera.h"
#include "engine/view/Follow.h"
#include "engine/view/Overlay.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompWorldPositionToCanvas, 1000);  // when targets and cameras have moved
COMPONENT(CompTween_WorldPositon_Canvas);

void CompWorldPositionToCanvas::Init(Ref<GameObject> target, Vector3 offset) {
    // This call clears the single target, so that is assigned after it.
    Init(nullptr, nullptr, offset);
    i_TargetTransform = target;
}

void CompWorldPositionToCanvas::Init(Ref<GameObject> targetXZ, Ref<GameObject> targetY, Vector3 offset) {
    i_TargetTransform = nullptr;
    i_TargetTransformXZ = targetXZ;
    i_TargetTransformY = targetY;
    if (!IsNear(offset, {})) i_Offset = offset;
}

void CompWorldPositionToCanvas::Write(std::span<const Ref<Label>> labels, std::string_view text) {
    for (const Ref<Label>& label : labels) label->text = text;
}

void CompWorldPositionToCanvas::Paint(std::span<const Ref<Label>> labels, Color color) {
    for (const Ref<Label>& label : labels) {
        if (FoldCase(label->Object().name).find("add") != std::string::npos) label->color = color;
    }
}

void CompWorldPositionToCanvas::Set_ImageIcon(std::string_view picture) { i_Icon_Image->picture = picture; }

void CompWorldPositionToCanvas::OnLateFrame() {
    // A single target wins over the pair. With the pair, ground at (3, 0, 7) and height at (9, 5,
    // 9) give (3, 5, 7) before the offset.
    const Ref<GameObject> ground = i_TargetTransform ? i_TargetTransform : i_TargetTransformXZ;
    const Ref<GameObject> height = i_TargetTransform ? i_TargetTransform : i_TargetTransformY;
    if (!ground || !height) return;
    const Vector3 place = Vector3{ground->Position().x, height->Position().y, ground->Position().z} + i_Offset;
    if (const std::optional<Vector2> onCanvas = Follow::PlaceOver(Object(), *ground, place)) {
        Object().SetPosition(WithZ(*onCanvas, 0));
    } else if (!Overlay::Above(Object())) {
        // Reached when no canvas place was found. An object on a canvas then stays where it was,
        // as world coordinates would mean nothing there.
        Object().SetPosition(place);
    }
}

void CompTween_WorldPositon_Canvas::Init(Ref<GameObject> target, Ref<Camera> myCamera, Callback<> onArrive,
                                         bool isMovingTarget) {
    _target = target;
    _camera = myCamera;
    _onArrive = std::move(onArrive);
    _isMovingTarget = isMovingTarget;
    _start = Object().Position();
    _startedAt = Time::Game();
    _isUnderWay = true;
    const bool aimsAtCanvas = bool(Overlay::Above(*target));
    // Flight needs a target on a canvas and an object that isn't on one. With a target in the
    // world, lifeTime keeps its set value and serves as a plain timer.
    _flies = aimsAtCanvas && !Overlay::Above(Object());
    if (!aimsAtCanvas) return;
    Aim();
    // Needs the aim from the line before. A way of 6 metres at a speed of 3 takes 2 seconds.
    lifeTime = Distance(_start, _camera->FromViewport(_targetInViewport)) / i_Speed;
}

void CompTween_WorldPositon_Canvas::Aim() {
    const std::optional<Sight> canvas = _target ? SightOf(*_target) : std::nullopt;
    // When the target is gone or has no sight, the last aim stays in force.
    if (!canvas) return;
    const Sight sight = _camera->Sees();
    // The target's pixel is taken into the camera's space at the depth of the start, then kept as
    // a viewport point. Fly turns it back into a world place each frame, so the end of the way
    // goes along with a moving camera.
    _targetInViewport =
        _camera->ToViewport(sight.FromPixel(canvas->ToPixel(_target->Position()), sight.DistanceOf(_start)));
}

void CompTween_WorldPositon_Canvas::OnFrame() {
    if (!_isUnderWay) return;
    const auto seconds = float(Time::Game() - _startedAt);
    if (_flies && _camera) Fly(lifeTime > 0 ? seconds / lifeTime : 1);
    if (seconds <= lifeTime) return;
    // Lowered before the callback, so that a new Init made from there isn't undone.
    _isUnderWay = false;
    _onArrive();
}

void CompTween_WorldPositon_Canvas::Fly(float share) {
    if (_isMovingTarget) Aim();
    const float u = i_SpeedCurve.Evaluate(share);
    // The side curves are read at the eased share u, not at the time, so the bend belongs to a
    // place on the way. The minus makes positive values go left.
    const Vector3 aside{-i_PosXCurve.Evaluate(u), i_PosYCurve.Evaluate(u), 0};
    Object().SetPosition(Lerp(_start, _camera->FromViewport(_targetInViewport), u) + aside);
}
