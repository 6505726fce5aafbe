#pragma once

#include "engine/Component.h"

class Animator;

/// One call that is still to come. Refs to it are empty once it has been made or stopped, so that none can reach the
/// later call for which it is used again.
class DelayedCallObject : public Tracked {
public:
    virtual ~DelayedCallObject() = default;
    void Stop();

private:
    friend class DelayedCall;

    virtual bool IsEnd() { return _elapsedTime > _targetTime; }

    float _elapsedTime = 0, _targetTime = 0;
    Callback<> OnEnd;
};

/// Ends when a clip has played once, when another takes its place, or when the animator is gone.
class WaitForAnimationComplete final : public DelayedCallObject {
public:
    /// Waits for what this one plays when it is next looked at.
    void SetAnim(Ref<Animator> animator);
    void SetClip(std::string_view clip) { _clip = clip; }

private:
    bool IsEnd() override;

    Ref<Animator> _animator;
    std::optional<std::string> _clip;  // none until it has been looked at
    float _lastTime = 0;               // in the clip
};

/// Makes calls later, in game time, from an object that outlives scenes. One that fails is logged, and is over.
class DelayedCall : public Component {
public:
    static DelayedCall& Instance();

    /// In the frame after the one in which more than so many seconds have passed.
    static Ref<DelayedCallObject> Call(float seconds, Callback<> callback);
    static Ref<DelayedCallObject> CallOneFrame(Callback<> callback) { return Call(0, std::move(callback)); }
    static Ref<WaitForAnimationComplete> WaitComplete(Ref<Animator> animator, Callback<> callback);
    static Ref<WaitForAnimationComplete> WaitComplete(Ref<Animator> animator, std::string_view animationName,
                                                      Callback<> callback);

    static void Stop(Ref<DelayedCallObject> call);
    /// Drops all calls that are still to come.
    static void Dispose();

    void OnFrame() override;

private:
    using Calls = std::vector<std::unique_ptr<DelayedCallObject>>;

    template <class T> T& Schedule(Calls& pool, float seconds, Callback<> callback);
    void Release(std::unique_ptr<DelayedCallObject>& call);

    Calls callObjList;  // null for those that have ended since the last frame, so that callbacks move none
    Calls objectPool, waitAnimationPool;

    FIELDS(DelayedCall);
};
