#pragma once

#include "client/game/motion/QVAnmationEvent.h"
#include "engine/math/Color.h"

class Animator;

/// Hears the names of a clip's events.
using AnimationNoti = Callback<std::string_view>;

struct AnimationOptions {
    bool loop = false;
    AnimationNoti onNotication;
    float normalizeTime = 0;  // begins at this share of its length
    float blendTime = 0.1f;   // seconds in which the clip *after* it takes over
};

struct AnimationQueueOptions {
    bool loop = false;  // the last one, and then there is no onFinished
    AnimationNoti onNotication;
    Callback<> onFinished;      // not when another Play or StopAnimation has cut it short
    Callback<int32_t> onBegin;  // with the index of each
};

/// Plays the clips of a Figure or another Animator in the interface, in real time, with the sounds, effects and
/// vibrations of their events. A clip that the animator lacks is passed over in silence.
class QVAnimationUI : public Component {
public:
    bool playOnEnable = false;
    Ref<QVAnmationEvent> addEventList;

    Ref<Animator> GetAnimator();

    /// Empty for a missing clip, which leaves all as it was. Waiting for an empty one ends at once.
    Playing Play(std::string_view animationName, AnimationOptions options = {});
    /// The animator's `start`, with the listener that there is; without one its first clip, once, with this listener.
    Playing Play(AnimationNoti onNotication = {});
    /// One after another. While it does not run it plays nothing, and is finished at once. Who waits for the handle
    /// goes on however the queue ends.
    RoutineHandle PlayQueue(std::vector<std::string> animationNames, AnimationQueueOptions options = {});

    /// Ends the queue and the added events, and takes back their effects. The clip itself plays on.
    void StopAnimation();
    /// Ends the clip, in its pose.
    void Stop();

    /// Whoever has begun it: the animator's `start` counts too.
    bool IsPlaying() const { return bool(Now()); }
    bool IsPlaying(std::string_view animationName) const;
    /// 0 for a missing one.
    float GetAnimDuration(std::string_view animationName);

    /// Of this clip and all later ones.
    void SetAnimationSpeed(float animationSpeed);
    /// Of a Figure.
    void SetColor(Color color);
    /// Another figure, or for a plain Animator another text of clips; nothing if the content lacks it. The speed is 1
    /// again. Without a clip to play once, the present one goes on at the same share of its length.
    void ChangeSkin(std::string_view skinName, std::string_view animationName = {});

    void OnAwake() override { Initialize(); }
    void OnEnable() override;

protected:
    virtual void OnReceiveAnimEvent(const QVAnmationEvent::EventKey& event);

private:
    void Initialize();
    bool Has(std::string_view animationName);
    Playing Now() const;
    RoutineHandle StartInto(RoutineHandle& kept, Routine routine);
    Playing Begin(std::string_view animationName, int32_t times, float from, float nextBlend);
    Routine CR_PlayQueue(std::vector<std::string> names, AnimationQueueOptions options);
    void OnClipEvent(std::string_view written);

    Ref<Animator> animator;  // none: the first at its object or below

    AnimationNoti _onNotication;
    std::string _currentSkin;
    RoutineHandle _queue, _addedEvents;
    uint32_t _stopCount = 0;
    std::vector<Ref<JPoolObject>> _managedEffects;  // which have no lifetime of their own
    float _animationSpeed = 1, _blendTime = 0.1f;
    bool _isInitialized = false;

    FIELDS(QVAnimationUI, animator, playOnEnable, addEventList);
};
