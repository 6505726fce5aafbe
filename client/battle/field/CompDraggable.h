#pragma once

#include "engine/Component.h"

/// Lets the player drag its object: says where a finger finds it, and takes it to where it shall be.
class CompDraggable : public Component {
public:
    struct TouchArea {
        Vector3 offset;  // from its place in the world
        float radius = 0.5f;

        FIELDS(TouchArea, offset, radius);
    };

    bool useMoveSpeed = true;       // else it is there at once
    float moveToTargetSpeeds = 80;  // metres a second
    std::vector<TouchArea> touchAreaList{TouchArea()};

    bool isDragging = false;  // set by who holds it

    float Radius() const { return touchAreaList.empty() ? 0 : touchAreaList.front().radius; }

    /// In its parent.
    void Set_MoveTarget(Vector3 targetPosition, bool immediately);
    void Stop_MoveToTarget() { _isMovingToTarget = false; }
    void Update_MoveToTarget();

    /// The nearest whose touch area holds the point; the first enabled of equal ones.
    static Ref<CompDraggable> Find_ClosestCompDraggable_InRadius(Vector3 fromPosition, bool excludeUncommon);

    void OnEnable() override;
    void OnFrame() override { Update_MoveToTarget(); }
    void OnDisable() override;

private:
    bool _isMovingToTarget = false;
    Vector3 _moveToTargetStartedPostion, _moveToTargetPostion;
    double _moveToTargetStartedTime = 0;
    float _moveToTargetDuration = 0;
    int _frameCount_Update_MoveToTarget = -1;

    FIELDS(CompDraggable, useMoveSpeed, moveToTargetSpeeds, touchAreaList);
};
