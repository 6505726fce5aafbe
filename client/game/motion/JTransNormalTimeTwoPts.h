#pragma once

#include "client/game/motion/JTargetTransform.h"
#include "client/game/motion/JTransNormalTime.h"

struct IVelocitySettable;

/// Moves its object from a start to an end in one run; the subclass says on which way. Both points may move meanwhile.
class JTransNormalTimeTwoPts : public JTransNormalTime {
public:
    enum class UpVectorType { Up, Back, Right };
    enum class RotateType { None, MovingDirection, StartToEndDirection, CopyTargetTransform, LookAtTargetTransform };

    bool bySpeed = false;  // the duration follows from the speed; else the speed from the duration
    float speed = 1;
    float approximateLength = 0;  // of the way, without the offsets

    // Each point is the first of these: what code has set; what was read at the start, if it is fixed; the target's
    // agent; the object; where it was before. The offsets count in the frame that looks from the start to the end.
    bool useStartJtargetTransform = false, useEndJtargetTransform = false;
    Ref<JTargetTransform> startJTargetTransform, endJTargetTransform;
    Ref<GameObject> startTransform, endTransform;
    bool fixStartPosition = false, fixEndPosition = false;
    Vector3 startOffset, endOffset;

    // Curves over the run that lead aside from the way, in the same frame. Their random parts are drawn for each cycle.
    Vector3 axisMultiply = Vector3::kOne;
    float curveMultiply = 1;
    bool usePositionOffsetX = false, usePositionOffsetY = false, usePositionOffsetZ = false;
    Curve positionOffsetX, positionOffsetY, positionOffsetZ;
    float repeatCountOfPositionOffsetX = 1, repeatCountOfPositionOffsetY = 1, repeatCountOfPositionOffsetZ = 1;
    bool usePositionOffsetXSecondRandom = false, usePositionOffsetYSecondRandom = false,
         usePositionOffsetZSecondRandom = false;
    Curve positionOffsetX_Second, positionOffsetY_Second, positionOffsetZ_Second;
    bool curve_RandomX_Multiply = false, curve_RandomY_Multiply = false, curve_RandomZ_Multiply = false;
    float curve_RandomX_MinAbsValue = 0.5f, curve_RandomY_MinAbsValue = 0.5f, curve_RandomZ_MinAbsValue = 0.5f;
    float curve_RandomX_MaxAbsValue = 1, curve_RandomY_MaxAbsValue = 1, curve_RandomZ_MaxAbsValue = 1;
    bool curve_RandomX_Mirror = false, curve_RandomY_Mirror = false, curve_RandomZ_Mirror = false;

    // It may blend in from another object, and out to one: from its place in the world and its local rotation.
    bool startFromAnother = false, endToAnother = false;
    Ref<GameObject> startFromAnotherTransform, endToAnotherTransform;
    float startFromAnother_ToNormalizedTime = 0.1f, endToAnother_FromNormalizedTime = 0.9f;
    bool lerpStart_Position_AnotherTransform = false, lerpStart_Rotation_AnotherTransform = false;
    bool lerpEnd_Position_AnotherTransform = false, lerpEnd_Rotation_AnotherTransform = false;

    RotateType rotateType = RotateType::None;
    UpVectorType upVectorType = UpVectorType::Up;
    Ref<GameObject> rotationTargetTransform;

    // When a run without a loop arrives, in this order
    std::vector<Ref<IVelocitySettable>> onArrive_IVelocitySettable_List;
    Event<> onArriveEvent;  // the handlers that code has added go when it is disabled
    bool destroyOnArrive = false;

    // For the rest of its life.
    void SetOverrideStartPosition(Vector3 position) { _start.override = position; }
    void SetOverrideEndPosition(Vector3 position) { _end.override = position; }

    void Set_Multiply(float multiply) { curveMultiply = multiply; }
    void Set_Speed(float newSpeed) { speed = newSpeed; }
    /// From the speed; without any it never arrives.
    void Refresh_Duration();

    Vector3 UpVector() const;
    bool IsSame_StartEndPoints() const { return startTransform && startTransform == endTransform; }
    /// In the latest update.
    bool StartEndPoints_Changed() const { return _startEndPoints_Changed; }

    bool IsDependOnOthersPosition() const override { return true; }
    void Resume() override;
    void OnDisable() override;

protected:
    /// The straight way, with the offsets.
    struct Way {
        Vector3 start, end;
        Quaternion rotation;  // along it
    };

    /// Of the way between two points that are so far apart.
    virtual float LengthOver(float distance) { return distance; }

    void OnPlay() override;
    void OnArrive() override;
    void DoUpdate_Meta() override;
    void DoUpdate_Early(float t) override;
    void DoUpdate_Late(float t) override;

    // What the main step reads
    Way _way;
    Vector3 _currCurveOffset;
    // and what it writes
    Vector3 _currPosition;
    Quaternion _currRotation;
    bool _overrideRotation = false;  // it has written that one, too

private:
    struct Point {
        Vector3 current, previous, previousOffset;
        Vector3 fixed;
        std::optional<Vector3> override;
        SharedAgent agent;

        void Cache(bool usesTarget, const Ref<JTargetTransform>& target, const Ref<GameObject>& object);
        void Update(bool isFixed, bool usesTarget, const Ref<GameObject>& object);
    };
    struct AxisChance {
        float multiply = 1, mirror = 1, secondCurveLerp = 0;
    };
    struct Axis;

    void Cashing();
    void Refresh_RandomCurveMultiply();
    void Update_StartEndPoints();
    void Update_Length();
    void Update_Speed_ByDuration();
    Way Calc_WithOffset() const;
    float CurveOffset(size_t axis, float t) const;
    bool Update_Rotation();
    void BlendWithOthers(float t);
    void Update_PreviousPositionValues();

    Point _start, _end;
    AxisChance _chances[3];
    Vector3 _prevPosition;
    float _prevSpeed = 0;
    bool _prevBySpeed = false, _startEndPoints_Changed = false;

    FIELDS(JTransNormalTimeTwoPts, bySpeed, speed, useStartJtargetTransform, useEndJtargetTransform,
           startJTargetTransform, endJTargetTransform, startTransform, endTransform, fixStartPosition, fixEndPosition,
           startOffset, endOffset, axisMultiply, curveMultiply, usePositionOffsetX, usePositionOffsetY,
           usePositionOffsetZ, positionOffsetX, positionOffsetY, positionOffsetZ, repeatCountOfPositionOffsetX,
           repeatCountOfPositionOffsetY, repeatCountOfPositionOffsetZ, usePositionOffsetXSecondRandom,
           usePositionOffsetYSecondRandom, usePositionOffsetZSecondRandom, positionOffsetX_Second,
           positionOffsetY_Second, positionOffsetZ_Second, curve_RandomX_Multiply, curve_RandomY_Multiply,
           curve_RandomZ_Multiply, curve_RandomX_MinAbsValue, curve_RandomY_MinAbsValue, curve_RandomZ_MinAbsValue,
           curve_RandomX_MaxAbsValue, curve_RandomY_MaxAbsValue, curve_RandomZ_MaxAbsValue, curve_RandomX_Mirror,
           curve_RandomY_Mirror, curve_RandomZ_Mirror, startFromAnother, endToAnother, startFromAnotherTransform,
           endToAnotherTransform, startFromAnother_ToNormalizedTime, endToAnother_FromNormalizedTime,
           lerpStart_Position_AnotherTransform, lerpStart_Rotation_AnotherTransform, lerpEnd_Position_AnotherTransform,
           lerpEnd_Rotation_AnotherTransform, rotateType, upVectorType, rotationTargetTransform,
           onArrive_IVelocitySettable_List, onArriveEvent, destroyOnArrive);
    ACTIONS(JTransNormalTimeTwoPts, Set_Multiply, Set_Speed);
};
NAMES(JTransNormalTimeTwoPts::UpVectorType, Up, Back, Right);
NAMES(JTransNormalTimeTwoPts::RotateType, None, MovingDirection, StartToEndDirection, CopyTargetTransform,
      LookAtTargetTransform);

/// Goes straight.
class JTrans_PositionTwoPoints : public JTransNormalTimeTwoPts {
public:
    void OnAwake() override;

protected:
    void DoUpdate_Main(float t) override;

    FIELDS(JTrans_PositionTwoPoints);
};
