/*
 * Moves an object from one point to another, with curve offsets, a choice of rotations and blends
 * with other objects. Starting a run captures the end points, draws the random values and derives
 * duration or speed from the other. Each update then rereads the points and repairs what depends
 * on them, before the base reads the time. After that the curve offset, the position on the way,
 * the rotation and the blends follow in this order, each using the results before it.
 */
#include "client/game/motion/JTransNormalTimeTwoPts.h"

#include <algorithm>
#include <limits>

#include "client/DOduradira/Util/EventUtil.h"
#include "client/game/motion/IVelocitySettable.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"
#include "engine/values/Random.h"

COMPONENT(JTransNormalTimeTwoPts);
COMPONENT(JTrans_PositionTwoPoints);

namespace {

// Gives LookRotation a direction when start and end coincide.
constexpr Vector3 kShortestWay{0, 0, 0.0001f};
// Above zero, because the base ends a run without duration at once, before its start has been
// shown.
constexpr float kShortestDuration = 0.00001f;

}  // namespace

/// The fields of one axis of the curve offset.
struct JTransNormalTimeTwoPts::Axis {
    using Mover = JTransNormalTimeTwoPts;

    float Vector3::* part;
    bool Mover::*isUsed, Mover::*hasSecond, Mover::*isMultiplied, Mover::*isMirrored;
    Curve Mover::*curve, Mover::*second;
    float Mover::*repeatCount, Mover::*least, Mover::*most;

    static const Axis kAll[3];
};

// Filled by position, so each row must follow the order of the members above. The rows stay in the
// order x, y, z, as CurveOffset and _chances use the same index.
constexpr JTransNormalTimeTwoPts::Axis JTransNormalTimeTwoPts::Axis::kAll[] = {
    {&Vector3::x, &Mover::usePositionOffsetX, &Mover::usePositionOffsetXSecondRandom, &Mover::curve_RandomX_Multiply,
     &Mover::curve_RandomX_Mirror, &Mover::positionOffsetX, &Mover::positionOffsetX_Second,
     &Mover::repeatCountOfPositionOffsetX, &Mover::curve_RandomX_MinAbsValue, &Mover::curve_RandomX_MaxAbsValue},
    {&Vector3::y, &Mover::usePositionOffsetY, &Mover::usePositionOffsetYSecondRandom, &Mover::curve_RandomY_Multiply,
     &Mover::curve_RandomY_Mirror, &Mover::positionOffsetY, &Mover::positionOffsetY_Second,
     &Mover::repeatCountOfPositionOffsetY, &Mover::curve_RandomY_MinAbsValue, &Mover::curve_RandomY_MaxAbsValue},
    {&Vector3::z, &Mover::usePositionOffsetZ, &Mover::usePositionOffsetZSecondRandom, &Mover::curve_RandomZ_Multiply,
     &Mover::curve_RandomZ_Mirror, &Mover::positionOffsetZ, &Mover::positionOffsetZ_Second,
     &Mover::repeatCountOfPositionOffsetZ, &Mover::curve_RandomZ_MinAbsValue, &Mover::curve_RandomZ_MaxAbsValue},
};

// Takes the snapshot that a fixed point uses, and the agent that a moving one reads. If the chosen
// source is missing, the earlier values stay.
void JTransNormalTimeTwoPts::Point::Cache(bool usesTarget, const Ref<JTargetTransform>& target,
                                          const Ref<GameObject>& object) {
    if (usesTarget && target) {
        agent = target->Request_JTargetTransformAgent();
        fixed = agent->Position();
    } else if (!usesTarget && object) {
        fixed = object->Position();
    }
}

// An override wins over a fixed point, and that over a live source. Without a source, current
// keeps its last value, so the way does not jump.
void JTransNormalTimeTwoPts::Point::Update(bool isFixed, bool usesTarget, const Ref<GameObject>& object) {
    if (override) {
        current = *override;
    } else if (isFixed) {
        current = fixed;
    } else if (usesTarget) {
        if (agent) current = agent->Position();
    } else if (object) {
        current = object->Position();
    }
}

Vector3 JTransNormalTimeTwoPts::UpVector() const {
    if (upVectorType == UpVectorType::Back) return {0, 0, -1};
    return upVectorType == UpVectorType::Right ? Vector3::kRight : Vector3::kUp;
}

// The order matters: points need the cached sources, the length needs the points, and duration or
// speed needs the length. Over 10 units, a speed of 5 gives 2 seconds, and a duration of 2 gives a
// speed of 5. Saving the previous values last keeps the update that follows at once from taking
// them for changes.
void JTransNormalTimeTwoPts::OnPlay() {
    Cashing();
    Refresh_RandomCurveMultiply();
    Update_StartEndPoints();
    Update_Length();
    bySpeed ? Refresh_Duration() : Update_Speed_ByDuration();
    _way = Calc_WithOffset();
    Update_PreviousPositionValues();
}

void JTransNormalTimeTwoPts::Resume() {
    // Captures the sources again, so a fixed end that has moved during the pause counts from here
    // on.
    Cashing();
    JTransNormalTime::Resume();
}

void JTransNormalTimeTwoPts::OnArrive() {
    // A loop only draws new chances for its next cycle; receivers, event and destruction are for a
    // run that ends.
    if (loop) return Refresh_RandomCurveMultiply();
    for (const Ref<IVelocitySettable>& receiver : onArrive_IVelocitySettable_List) {
        // The first argument is the whole way, not a direction of length 1.
        if (receiver) receiver->Set_Velocity(_way.end - _way.start, speed);
    }
    onArriveEvent.Raise();
    if (destroyOnArrive) Destroy(Object());
}

void JTransNormalTimeTwoPts::OnDisable() { EventUtil::ClearAdded(onArriveEvent); }

void JTransNormalTimeTwoPts::Cashing() {
    _start.Cache(useStartJtargetTransform, startJTargetTransform, startTransform);
    _end.Cache(useEndJtargetTransform, endJTargetTransform, endTransform);
}

// Drawn once for each cycle, so the curve keeps its shape between updates. A chance whose flag is
// off keeps the value it had.
void JTransNormalTimeTwoPts::Refresh_RandomCurveMultiply() {
    Random& random = Random::Shared();
    for (size_t i = 0; i < std::size(_chances); ++i) {
        const Axis& axis = Axis::kAll[i];
        if (this->*axis.isMultiplied) _chances[i].multiply = random.NextFloat(this->*axis.least, this->*axis.most);
        if (this->*axis.isMirrored) _chances[i].mirror = random.NextInt(0, 2) == 0 ? 1 : -1;
        if (this->*axis.hasSecond) _chances[i].secondCurveLerp = random.NextFloat();
    }
}

void JTransNormalTimeTwoPts::Update_StartEndPoints() {
    _start.Update(fixStartPosition, useStartJtargetTransform, startTransform);
    _end.Update(fixEndPosition, useEndJtargetTransform, endTransform);
    // Compares with what the last finished update saved, so several small moves in between count
    // as one.
    _startEndPoints_Changed = !IsNear(_start.current, _start.previous) || !IsNear(_end.current, _end.previous);
}

void JTransNormalTimeTwoPts::Update_Length() { approximateLength = LengthOver(Distance(_start.current, _end.current)); }

void JTransNormalTimeTwoPts::Refresh_Duration() {
    // Without speed the run lasts practically for ever, and nothing is divided by zero.
    duration = speed != 0 ? approximateLength / speed : std::numeric_limits<float>::max();
    if (duration == 0) duration = kShortestDuration;
}

void JTransNormalTimeTwoPts::Update_Speed_ByDuration() { speed = duration > 0 ? approximateLength / duration : 0; }

// Runs before the time is read, so the base can rescale the run to a new duration. By speed 5,
// when a way of 10 grows to 20 at the halfway mark, the duration goes from 2 to 4 seconds and t
// stays at 0.5.
void JTransNormalTimeTwoPts::DoUpdate_Meta() {
    Update_StartEndPoints();
    const bool haveMoved = _startEndPoints_Changed;
    if (haveMoved) Update_Length();
    // A new speed sets the duration also of a run that goes by duration.
    if (speed != _prevSpeed || (bySpeed && (haveMoved || !_prevBySpeed))) {
        Refresh_Duration();
    } else if (haveMoved) {
        Update_Speed_ByDuration();
    }
    if (haveMoved || !IsNear(startOffset, _start.previousOffset) || !IsNear(endOffset, _end.previousOffset))
        _way = Calc_WithOffset();
}

JTransNormalTimeTwoPts::Way JTransNormalTimeTwoPts::Calc_WithOffset() const {
    Vector3 start = _start.current, end = _end.current;
    const bool hasOffsets = !IsNear(startOffset, {}) || !IsNear(endOffset, {});
    if (hasOffsets) {
        // Offsets are meant along the way, not in world axes: on a way from z 0 to z 10, offsets
        // of 1 and -1 in z give a way from 1 to 9. Coinciding points have no direction, so the
        // object's rotation serves instead.
        const Quaternion frame = IsSame_StartEndPoints() ? Object().Rotation() : LookRotation(end - start);
        start += frame * startOffset;
        end += frame * endOffset;
    }
    // Tested after the offsets, which can bring the two ends together.
    if (IsNear(start, end)) end += kShortestWay;
    const bool keepsRotation = !hasOffsets && IsSame_StartEndPoints();
    return {start, end, keepsRotation ? Object().Rotation() : LookRotation(end - start, UpVector())};
}

void JTransNormalTimeTwoPts::DoUpdate_Early(float t) {
    _currCurveOffset = Vector3{CurveOffset(0, t), CurveOffset(1, t), CurveOffset(2, t)} * curveMultiply;
}

float JTransNormalTimeTwoPts::CurveOffset(size_t index, float t) const {
    const Axis& axis = Axis::kAll[index];
    if (!(this->*axis.isUsed) || axisMultiply.*axis.part == 0) return 0;
    const AxisChance& chance = _chances[index];
    // With 3 repeats, t = 0.5 becomes 1.5 and reads the curve at 0.5. A single repeat skips
    // Fraction, which would turn t = 1 into 0 and show the curve's start at arrival.
    const float repeatCount = this->*axis.repeatCount, u = repeatCount == 1 ? t : Fraction(repeatCount * t);
    float value = (this->*axis.curve).Evaluate(u);
    if (this->*axis.hasSecond) value = Lerp(value, (this->*axis.second).Evaluate(u), chance.secondCurveLerp);
    return value * axisMultiply.*axis.part * chance.multiply * chance.mirror;
}

void JTransNormalTimeTwoPts::DoUpdate_Late(float t) {
    // An overridden rotation skips Update_Rotation, which would replace _currRotation.
    const bool turns = _overrideRotation || Update_Rotation();
    BlendWithOthers(t);
    Object().SetPosition(_currPosition);
    if (turns) Object().SetLocalRotation(_currRotation);
    Update_PreviousPositionValues();
}

/// False when the rotation is left alone.
bool JTransNormalTimeTwoPts::Update_Rotation() {
    switch (rotateType) {
        case RotateType::None:
            // A blend of rotations needs one of its own to blend with, so None then borrows that
            // of the way.
            if (!(startFromAnother && lerpStart_Rotation_AnotherTransform) &&
                !(endToAnother && lerpEnd_Rotation_AnotherTransform))
                return false;
            [[fallthrough]];
        case RotateType::StartToEndDirection: _currRotation = _way.rotation; break;
        case RotateType::MovingDirection:
            // In a first update _prevPosition still belongs to whatever came before this run.
            // Later, an object that stands still keeps its last rotation, as no direction can be
            // had from it.
            if (IsFirstUpdate()) {
                _currRotation = _way.rotation;
            } else if (!IsNear(_currPosition, _prevPosition)) {
                _currRotation = LookRotation(_currPosition - _prevPosition, UpVector());
            }
            break;
        case RotateType::CopyTargetTransform:
            if (!rotationTargetTransform) return false;
            _currRotation = rotationTargetTransform->Rotation();
            break;
        case RotateType::LookAtTargetTransform:
            if (!rotationTargetTransform) return false;
            _currRotation = LookRotation(rotationTargetTransform->Position() - _currPosition, UpVector());
            break;
    }
    return true;
}

// A blend that has no time is over at once.
void JTransNormalTimeTwoPts::BlendWithOthers(float t) {
    if (const float until = startFromAnother_ToNormalizedTime;
        startFromAnother && startFromAnotherTransform && t <= until) {
        const GameObject& other = *startFromAnotherTransform;
        // Grows from the other object to the own path: with until = 0.2, t = 0.05 gives u = 0.25,
        // a quarter of the way over.
        const float u = until != 0 ? t / until : 1;
        if (lerpStart_Position_AnotherTransform) _currPosition = Lerp(other.Position(), _currPosition, u);
        if (lerpStart_Rotation_AnotherTransform) _currRotation = Nlerp(other.LocalRotation(), _currRotation, u);
    }
    if (const float from = endToAnother_FromNormalizedTime; endToAnother && endToAnotherTransform && t >= from) {
        const GameObject& other = *endToAnotherTransform;
        // With from = 0.8, t = 0.9 gives u = 0.5. Where both ranges overlap, this blends the
        // result of the first blend.
        const float u = from != 1 ? (t - from) / (1 - from) : 1;
        if (lerpEnd_Position_AnotherTransform) _currPosition = Lerp(_currPosition, other.Position(), u);
        if (lerpEnd_Rotation_AnotherTransform) _currRotation = Nlerp(_currRotation, other.LocalRotation(), u);
    }
}

// Must come last in an update, since change detection and the moving direction compare with these
// values.
void JTransNormalTimeTwoPts::Update_PreviousPositionValues() {
    _start.previous = _start.current, _start.previousOffset = startOffset;
    _end.previous = _end.current, _end.previousOffset = endOffset;
    _prevPosition = _currPosition;
    _prevSpeed = speed;
    _prevBySpeed = bySpeed;
}

void JTrans_PositionTwoPoints::OnAwake() {
    // The way's frame is its own rotation then, which it would go on turning.
    if (IsSame_StartEndPoints() && rotateType == RotateType::StartToEndDirection) rotateType = RotateType::None;
}

void JTrans_PositionTwoPoints::DoUpdate_Main(float t) {
    // The curve offset is turned into the way's frame, so its x is sideways: halfway along a way
    // from z 0 to z 10, an offset of 2 in x gives 2, 0, 5.
    _currPosition = Lerp(_way.start, _way.end, t) + _way.rotation * _currCurveOffset;
}
