#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

class Canvas;

/// A drag across its object turns a model about the vertical.
class JUI_DragRotateYAxis : public Component {
public:
    enum class DragStatus { None, BeginDrag, Drag, EndDrag, Homing };

    Ref<GameObject> target;
    float rotationPerCanvasUnit = 0.2f;  // degrees
    Ref<Canvas> canvasForDrag;           // whose units count; without one, those of the screen
    bool useAngleLimit = false;
    float leftAngleLimit = 0, rightAngleLimit = 0;  // of one drag; a turn to the right is negative
    bool useHoming = false;                         // afterwards it swings to no rotation at all
    float homingDuration = 1;                       // seconds of game time
    Curve homingCurve = Curve::EaseInOut(0, 0, 1, 1);

    DragStatus Status() const { return _status; }

    void OnAwake() override;
    void OnEnable() override { _status = DragStatus::None; }
    void OnFrame() override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

private:
    float LocalX(const Pointer& pointer) const;

    DragStatus _status = DragStatus::None;
    float _yaw = 0;  // of the target, when the drag began or ended
    float _pointer_dragStartedX = 0;
    double _dragEndedAt = 0;

    FIELDS(JUI_DragRotateYAxis, target, rotationPerCanvasUnit, canvasForDrag, useAngleLimit, leftAngleLimit,
           rightAngleLimit, useHoming, homingDuration, homingCurve);
};
