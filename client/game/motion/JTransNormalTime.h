#pragma once

#include "client/game/motion/JPlayableMono.h"
#include "engine/math/Curve.h"

/// A run over a duration, handed to its steps as a time t from 0 to 1. Nothing clamps t: a speed curve may overshoot,
/// and a loop that has fallen behind catches up by one cycle in each update.
class JTransNormalTime : public JPlayUpdateMono, public IResumable {
public:
    bool loop = false;
    bool playAtRandomTime = false;
    float duration = 1;  // seconds of a cycle, which ends at once without any. A change keeps the position.
    bool useSpeedCurve = false;
    Curve speedCurve = Curve::EaseInOut(0, 0, 1, 1);

    Callback<> onArrive;  // at the end of each cycle, before its last pose is shown

    // Each shows its first pose before it returns. None unlocks.
    void Play() override;
    void PlayAt_NormalizedTime(float t);
    void PlayAt_TimeOffset(float seconds);

    /// Leaves the pose.
    void Stop() override;
    /// Shows the pose of t's fractional part, so 1 is the start.
    void StopAt_NormalizedTime(float t);
    /// Only while it plays; the next update shows t's fractional part.
    void MoveToTime(float t);
    void Pause() override;
    void Resume() override;

    bool IsFirstUpdate() const { return _isFirstUpdate; }
    /// The t of the latest update.
    float CurrentNormalizedPosition() const { return _currentNormalizedPosition; }

    void DoUpdate() override;

protected:
    virtual void OnPlay() {}
    virtual void OnArrive() {}

    // The steps of an update. The first comes before the time is read, and may change the duration.
    virtual void DoUpdate_Meta() {}
    virtual void DoUpdate_Early(float /*t*/) {}
    virtual void DoUpdate_Main(float t) = 0;
    virtual void DoUpdate_Late(float /*t*/) {}

    /// Keeps the sign.
    static float Fraction(float value) { return value - std::trunc(value); }

private:
    float Now() const { return CurrentTime() + _offsetTime; }
    void Begin(float offsetTime);

    float _startedTime = 0;  // of this cycle
    float _offsetTime = 0, _pausedTime = 0;
    float _previousCurrentTime = 0, _previousNormalizedTime = 0, _previousDuration = 0;
    float _currentNormalizedPosition = 0;
    uint32_t _runCount = 0;
    bool _isFirstUpdate = false;

    FIELDS(JTransNormalTime, loop, playAtRandomTime, duration, useSpeedCurve, speedCurve);
    ACTIONS(JTransNormalTime, Pause, Resume, PlayAt_NormalizedTime, StopAt_NormalizedTime);
};
