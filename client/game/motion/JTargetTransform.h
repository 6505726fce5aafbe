#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Time.h"

class JTargetTransform;

/// The last known pose of a target, shared by all who follow it. It outlives the target, so a shot still arrives where
/// that has been.
class JTargetTransformAgent {
public:
    Vector3 prevPosition;  // before the latest refresh
    Quaternion prevRotation;
    bool changedJTargetTransform = false;  // it has been handed on, or lost
    mutable float lastGetTime = 0;         // game time
    float lastSetTime = 0;

    Vector3 Position() const { return NoteGet(), _position; }
    Quaternion Rotation() const { return NoteGet(), _rotation; }
    Quaternion LocalRotation() const { return NoteGet(), _localRotation; }
    void SetPosition(Vector3 position) { NoteSet(), _position = position; }
    void SetRotation(Quaternion rotation) { NoteSet(), _rotation = rotation; }
    void SetLocalRotation(Quaternion rotation) { NoteSet(), _localRotation = rotation; }

    /// Empty once it is lost.
    Ref<JTargetTransform> GetJTargetTransform() const;
    void SetJTargetTransform(Ref<JTargetTransform> target);
    void Refresh_JTargetTransform() const;

private:
    friend class JTargetTransform;

    void NoteGet() const { lastGetTime = float(Time::Game()); }
    void NoteSet() { lastSetTime = float(Time::Game()); }
    void TakePose(const GameObject& object);

    Ref<JTargetTransform> _jTargetTransform;
    Vector3 _position;
    Quaternion _rotation, _localRotation;
};

using SharedAgent = std::shared_ptr<JTargetTransformAgent>;

/// A point that others follow, aim at or fly to. They hold its agent, never the point.
class JTargetTransform : public Component {
public:
    bool lateUpdate = false;

    /// All who ask share one.
    SharedAgent Request_JTargetTransformAgent();
    /// Takes the pose into its agents, at most once in a frame.
    void Refresh();
    /// Its agents keep the pose that they have.
    void Lost() { TossTo(nullptr); }
    /// Its agents go on with the other.
    void TossTo(Ref<JTargetTransform> other);
    /// No longer refreshes it, for anybody who holds it.
    void Remove_Agent(const SharedAgent& agent);

    void OnFrame() override {
        if (!lateUpdate) Refresh();
    }
    void OnLateFrame() override {
        if (lateUpdate) Refresh();
    }
    void OnDisable() override { Lost(); }

private:
    int _lastFrameCount_Refresh = -1;
    std::vector<SharedAgent> _agents;

    FIELDS(JTargetTransform, lateUpdate);
};
