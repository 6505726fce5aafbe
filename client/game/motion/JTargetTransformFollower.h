#pragma once

#include "client/game/motion/JPlayableMono.h"
#include "client/game/motion/JTargetTransform.h"

/// What keeps its eyes on a target's agent, or on a plain object.
class TargetTracker : public JPlayUpdateMono {
public:
    bool useTransform = false;  // `targetTransform` counts, and no agent
    Ref<GameObject> targetTransform;
    Ref<JTargetTransform> jTargetTransform;  // a change binds anew at the next update
    bool follow_Rotation_Damp = false;
    float follow_Rotation_Smooth = 0.5f;  // from 0 to 1: at most 400 to 300 degrees a second

    /// None only drops the agent. Another takes the agent out of its target, which freezes all who share it.
    void Set_JTargetTransform(Ref<JTargetTransform> target);
    const SharedAgent& Agent() const { return _agent; }

    void OnDisable() override;

protected:
    struct Pose {
        Vector3 position;
        Quaternion rotation, localRotation;
    };

    /// None without a target.
    std::optional<Pose> ReadTarget();
    Quaternion Turned(Quaternion from, Quaternion goal) const;

private:
    Ref<JTargetTransform> _prev_JTargetTransform;
    SharedAgent _agent;

    FIELDS(TargetTracker, useTransform, targetTransform, jTargetTransform, follow_Rotation_Damp,
           follow_Rotation_Smooth);
};

/// Moves and turns its object with a target, at most once in a frame.
class JTargetTransformFollower : public TargetTracker {
public:
    bool follow_Position = true;
    bool autoCashingPosition = false;  // its first local position is the offset
    bool applyXPosition = true, applyYPosition = true, applyZPosition = true;
    Vector3 followOffset;                // turned by its own rotation, unless one of these says otherwise
    bool ignoreTargetRotation = false;   // not turned
    bool applyRotationToOffset = false;  // turned by the target's
    bool follow_Position_Damp = false;
    float follow_Position_Smooth = 0.5f;  // fifths of a second

    bool follow_Rotation = true;
    bool localRotation = false;

    // Axes and angles that are forced afterwards
    bool use_FixPosition = false, use_FixPosition_ByLocal = false, use_FixPosition_LateUpdate = false;
    bool fixXPosition = false, fixYPosition = false, fixZPosition = false;
    float fixXPositionValue = 0, fixYPositionValue = 0, fixZPositionValue = 0;
    bool use_FixRotation = false, use_FixRotation_LateUpdate = false;
    bool fixXRotation = false, fixYRotation = false, fixZRotation = false;
    float fixXRotationValue = 0, fixYRotationValue = 0, fixZRotationValue = 0;

    bool isCompMoveFollow = false;  // it stays on the ground, and never turns

    /// The offset that it takes keeps it in its place only while the target is turned by 0 or 180 degrees.
    void Set_JTargetTransform(Ref<JTargetTransform> target, bool setCurrentMyPositionOffset);
    void SetCompMove();
    void Fix_Position();
    void Fix_Rotation();

    void Play() override;
    void DoUpdate() override;
    void ManualUpdate() override;

    void OnAwake() override;
    void OnFrame() override {
        if (!_isPlaying || !UpdatesItself()) return;
        JPlayUpdateMono::OnFrame();
        Fix(!use_FixPosition_LateUpdate, !use_FixRotation_LateUpdate);
    }
    void OnLateFrame() override {
        if (!UpdatesItself()) return;
        JPlayUpdateMono::OnLateFrame();
        if (_isPlaying) Fix(use_FixPosition_LateUpdate, use_FixRotation_LateUpdate);
    }

private:
    void Fix(bool position, bool rotation) {
        if (position && use_FixPosition) Fix_Position();
        if (rotation && use_FixRotation) Fix_Rotation();
    }
    Vector3 TurnedOffset(Quaternion ofTarget) const;
    void FollowPosition(const Pose& target);
    void FollowRotation(const Pose& target);

    bool _isOffsetZero = false;  // when it began to play
    Vector3 _moveVelocity;
    int _lastFrameCount_DoUpdate = -1;

    FIELDS(JTargetTransformFollower, follow_Position, autoCashingPosition, applyXPosition, applyYPosition,
           applyZPosition, followOffset, ignoreTargetRotation, applyRotationToOffset, follow_Position_Damp,
           follow_Position_Smooth, follow_Rotation, localRotation, use_FixPosition, use_FixPosition_ByLocal,
           use_FixPosition_LateUpdate, fixXPosition, fixYPosition, fixZPosition, fixXPositionValue, fixYPositionValue,
           fixZPositionValue, use_FixRotation, use_FixRotation_LateUpdate, fixXRotation, fixYRotation, fixZRotation,
           fixXRotationValue, fixYRotationValue, fixZRotationValue, isCompMoveFollow);
};
