/*
 * Binds to a target, reads its pose once a frame and carries the object along with it. An update
 * reads the pose, moves, then turns; forced axes and angles are written after that, so they win
 * over what was followed. Binding is lazy: a changed target field is noticed when the pose is next
 * read. While the lock is set, updates leave the object alone.
 */
#include "client/game/motion/JTargetTransformFollower.h"

#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(TargetTracker);
COMPONENT(JTargetTransformFollower, 20);  // when the targets have moved

namespace {

Vector3 Choose(bool x, bool y, bool z, Vector3 chosen, Vector3 other) {
    return {x ? chosen.x : other.x, y ? chosen.y : other.y, z ? chosen.z : other.z};
}

}  // namespace

void TargetTracker::Set_JTargetTransform(Ref<JTargetTransform> target) {
    useTransform = false;
    if (!target) return _agent.reset();
    // Asks the agent for its present target, since it may have been tossed on from the one it was
    // requested from.
    if (const Ref<JTargetTransform> old = _agent ? _agent->GetJTargetTransform() : nullptr) old->Remove_Agent(_agent);
    _agent = target->Request_JTargetTransformAgent();
}

void TargetTracker::OnDisable() {
    _agent.reset();
    // Forgetting the bound target makes the next ReadTarget see a difference and request a new
    // agent.
    _prev_JTargetTransform = nullptr;
}

std::optional<TargetTracker::Pose> TargetTracker::ReadTarget() {
    if (useTransform) {
        if (!targetTransform) return std::nullopt;
        return Pose{targetTransform->Position(), targetTransform->Rotation(), targetTransform->LocalRotation()};
    }
    if (jTargetTransform != _prev_JTargetTransform) Set_JTargetTransform(jTargetTransform);
    if (!_agent) return std::nullopt;
    // Noted only once there is an agent, so a binding that gave none is tried again at the next
    // read.
    _prev_JTargetTransform = jTargetTransform;
    // Pulls the pose now, in case the target has not refreshed in this frame. For a lost target it
    // does nothing, and the last pose is read.
    _agent->Refresh_JTargetTransform();
    return Pose{_agent->Position(), _agent->Rotation(), _agent->LocalRotation()};
}

Quaternion TargetTracker::Turned(Quaternion from, Quaternion goal) const {
    if (!follow_Rotation_Damp) return goal;
    // The step in degrees: at a smoothness of 0.5 the speed is 3.5 * 100 = 350 a second, so 7
    // degrees in 0.02 seconds.
    return RotateTowards(from, goal, DeltaTime() * (1 - follow_Rotation_Smooth + 3) * 100);
}

void JTargetTransformFollower::OnAwake() {
    if (autoCashingPosition) followOffset = Object().LocalPosition();
    if (lateUpdate) use_FixPosition_LateUpdate = use_FixRotation_LateUpdate = true;  // else the step would undo them
}

void JTargetTransformFollower::Set_JTargetTransform(Ref<JTargetTransform> target, bool setCurrentMyPositionOffset) {
    TargetTracker::Set_JTargetTransform(target);
    if (!target || !setCurrentMyPositionOffset) return;
    followOffset = Agent()->Rotation() * (Object().Position() - Agent()->Position());
    applyRotationToOffset = true;
}

void JTargetTransformFollower::SetCompMove() {
    follow_Rotation = applyYPosition = false;
    isCompMoveFollow = true;
}

void JTargetTransformFollower::Play() {
    JPlayUpdateMono::Play();
    _isOffsetZero = IsNear(followOffset, {});
    DoUpdate();
    // Applies both fixes whatever the late flags say, so the first pose is already right when Play
    // returns.
    Fix(true, true);
}

void JTargetTransformFollower::ManualUpdate() {
    if (isLockUpdate) return;
    JPlayUpdateMono::ManualUpdate();
    Fix(true, true);
}

void JTargetTransformFollower::DoUpdate() {
    // The lock is tested first, so a locked call does not use up the frame and an update after
    // unlocking can still run.
    if (isLockUpdate || std::exchange(_lastFrameCount_DoUpdate, Time::Frame()) == Time::Frame()) return;
    const std::optional<Pose> target = ReadTarget();
    if (!target) return;
    if (follow_Position) FollowPosition(*target);
    if (follow_Rotation && !isCompMoveFollow) FollowRotation(*target);
}

Vector3 JTargetTransformFollower::TurnedOffset(Quaternion ofTarget) const {
    if (ignoreTargetRotation) return followOffset;
    return (applyRotationToOffset && !_isOffsetZero ? ofTarget : Object().Rotation()) * followOffset;
}

void JTargetTransformFollower::FollowPosition(const Pose& target) {
    const Vector3 current = Object().Position();
    Vector3 goal = target.position + TurnedOffset(target.rotation);
    if (follow_Position_Damp)
        goal = SmoothDamp(current, goal, _moveVelocity, follow_Position_Smooth * 0.2f, Time::Delta());
    // Axes that are not applied get their current value back, after the damping, which works on
    // all three.
    goal = Choose(applyXPosition, applyYPosition, applyZPosition, goal, current);
    if (isCompMoveFollow) goal.y = 0;
    if (goal != current) Object().SetPosition(goal);  // else all below it would have moved
}

void JTargetTransformFollower::FollowRotation(const Pose& target) {
    if (localRotation) return Object().SetLocalRotation(Turned(Object().LocalRotation(), target.localRotation));
    const Quaternion current = Object().Rotation(), goal = Turned(current, target.rotation);
    if (goal != current) Object().SetRotation(goal);
}

void JTargetTransformFollower::Fix_Position() {
    const Vector3 current = use_FixPosition_ByLocal ? Object().LocalPosition() : Object().Position();
    const Vector3 values{fixXPositionValue, fixYPositionValue, fixZPositionValue};
    // Free axes are read and written in the same space, local or world, so they keep their values.
    const Vector3 fixed = Choose(fixXPosition, fixYPosition, fixZPosition, values, current);
    use_FixPosition_ByLocal ? Object().SetLocalPosition(fixed) : Object().SetPosition(fixed);
}

void JTargetTransformFollower::Fix_Rotation() {
    const Vector3 values{fixXRotationValue, fixYRotationValue, fixZRotationValue};
    const Vector3 angles = Choose(fixXRotation, fixYRotation, fixZRotation, values, Object().Rotation().EulerAngles());
    Object().SetRotation(Quaternion::Euler(angles));
}
