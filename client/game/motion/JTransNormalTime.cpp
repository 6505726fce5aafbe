/*
 * Turns the clock into a time t and passes it through the steps of an update. Starting a run sets
 * its clock, lets the subclass prepare in OnPlay and shows a pose at once. Later updates handle a
 * changed duration first, then arrival, then the pose.
 */
#include "client/game/motion/JTransNormalTime.h"

#include <algorithm>

#include "engine/values/Random.h"

COMPONENT(JTransNormalTime);

void JTransNormalTime::Play() { PlayAt_TimeOffset(playAtRandomTime ? duration * Random::Shared().NextFloat() : 0); }

void JTransNormalTime::PlayAt_NormalizedTime(float t) { PlayAt_TimeOffset(std::min(t, 1.f) * duration); }

void JTransNormalTime::PlayAt_TimeOffset(float seconds) {
    _isPlaying = _isFirstUpdate = true;
    Begin(seconds);
}

void JTransNormalTime::Stop() {
    _isPlaying = false;
    _offsetTime = 0;
}

void JTransNormalTime::StopAt_NormalizedTime(float t) {
    _isPlaying = false;
    Begin(Fraction(t) * duration);
}

void JTransNormalTime::Begin(float offsetTime) {
    ++_runCount;
    _offsetTime = offsetTime;
    // The offset is left out here, but Now adds it, so the run begins with offsetTime already
    // elapsed.
    _startedTime = CurrentTime();
    OnPlay();
    DoUpdate();
}

void JTransNormalTime::MoveToTime(float t) {
    if (!_isPlaying) return;
    _offsetTime = _pausedTime = 0;
    _startedTime = CurrentTime() - Fraction(t) * duration;
}

void JTransNormalTime::Pause() {
    _isPlaying = false;
    _pausedTime = Now();
}

void JTransNormalTime::Resume() {
    // Moves the start by the length of the pause. Started at 10, paused at 12 and resumed at 20,
    // it becomes 18, and 2 seconds have still elapsed.
    _startedTime = Now() - (_pausedTime - _startedTime);
    _previousCurrentTime = Now() - (_pausedTime - _previousCurrentTime);  // should the duration have changed meanwhile
    _pausedTime = 0;
    _isPlaying = true;
}

void JTransNormalTime::DoUpdate() {
    DoUpdate_Meta();
    // Keeps the share already done: halfway through, a duration changed from 4 to 10 puts the
    // start 5 seconds before the previous update. A first update has no earlier values of its own
    // run to use.
    if (!_isFirstUpdate && _isPlaying && duration != _previousDuration)
        _startedTime = _previousCurrentTime - duration * _previousNormalizedTime;

    float now = Now();
    if (const float end = _startedTime + duration; now > end || duration <= 0) {
        if (loop) {
            // Keeps the overshoot: with a duration of 1, an update at 1.25 goes on at 0.25 of the
            // next cycle.
            _startedTime = end;
        } else {
            _isPlaying = false;
            now = end;
        }
        const uint32_t run = _runCount;
        OnArrive();
        onArrive();
        if (run != _runCount) return;  // a handler has begun the next, whose first pose is shown already
    }

    // A run that is over stands at exactly 1, whatever the sum of its times was rounded to.
    const bool isAtEnd = duration <= 0 || (!_isPlaying && now == _startedTime + duration);
    const float linear = isAtEnd ? 1 : (now - _startedTime) / duration;
    const float t = _currentNormalizedPosition = useSpeedCurve ? speedCurve.Evaluate(linear) : linear;
    DoUpdate_Early(t);
    DoUpdate_Main(t);
    DoUpdate_Late(t);

    _previousCurrentTime = now;
    _previousNormalizedTime = linear;
    _previousDuration = duration;
    _isFirstUpdate = false;
}
