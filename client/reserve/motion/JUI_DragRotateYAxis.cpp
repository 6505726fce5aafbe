/*
 * Turns a target by dragging and can swing it back afterwards. OnDragBegin keeps the pointer's x
 * and the target's yaw, and OnDrag works out the whole turn from these two instead of adding up
 * steps. OnDragEnd notes the time and yaw from which OnFrame homes, with _status carrying the
 * phase between them.
 */
#include "client/reserve/motion/JUI_DragRotateYAxis.h"

#include <algorithm>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JCamera.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(JUI_DragRotateYAxis);

void JUI_DragRotateYAxis::OnAwake() {
    JCamera::Create();
    JPop::Create();
}

float JUI_DragRotateYAxis::LocalX(const Pointer& pointer) const {
    return canvasForDrag ? canvasForDrag->Object().ToLocal(WithZ(pointer.place, 0)).x : pointer.place.x;
}

void JUI_DragRotateYAxis::OnDragBegin(const Pointer& pointer) {
    if (!target) return;
    _pointer_dragStartedX = LocalX(pointer);
    _yaw = target->Rotation().EulerAngles().y;
    _status = DragStatus::BeginDrag;
}

void JUI_DragRotateYAxis::OnDrag(const Pointer& pointer) {
    if (!target) return;
    // A pointer 50 units to the right of its start, at 0.2 degrees a unit, gives a turn of -10.
    float turn = (_pointer_dragStartedX - LocalX(pointer)) * rotationPerCanvasUnit;
    // The right limit is the lower bound: with limits of 30 and -45, a turn of -60 becomes -45.
    if (useAngleLimit) turn = std::max(std::min(turn, leftAngleLimit), rightAngleLimit);
    target->SetRotation(Quaternion::Euler({0, _yaw + turn, 0}));
    _status = DragStatus::Drag;
}

void JUI_DragRotateYAxis::OnDragEnd(const Pointer&) {
    if (!target) return;
    _dragEndedAt = Time::Game();
    _yaw = target->Rotation().EulerAngles().y;
    _status = DragStatus::EndDrag;
}

void JUI_DragRotateYAxis::OnFrame() {
    // EndDrag lasts until the next frame, so that others can see it in Status().
    if (_status == DragStatus::EndDrag) _status = useHoming ? DragStatus::Homing : DragStatus::None;
    if (_status != DragStatus::Homing || !target) return;
    // The last frame shows the curve's end, however long it was.
    const auto seconds = float(Time::Game() - _dragEndedAt);
    if (seconds > homingDuration) _status = DragStatus::None;
    // A duration of zero takes the first branch, so nothing is divided by it.
    const float share = seconds >= homingDuration ? 1 : seconds / homingDuration;
    target->SetRotation(Slerp(Quaternion::Euler({0, _yaw, 0}), {}, homingCurve.Evaluate(share)));
}
