#pragma once

#include "engine/widgets/Button.h"

/// Clicks again and again while it is held, faster and faster. In unscaled time.
class JRepeatButton : public Button {
public:
    float repeatStartDelay = 0.5f;  // seconds until the first repeated click
    float repeatStartInterval = 0.5f, repeatEndInterval = 0.1f, durationToRepeatEndInterval = 1;
    bool useWaitPerCount = false;  // a longer pause after each so many clicks
    int32_t waitPerCount = 1;
    float waitStartTime = 0.5f, waitEndTime = 0.1f, durationToWaitEndTime = 1;
    int32_t startRepeatCount = 0;  // what a press counts from

    Event<> OnRepeatStarted, OnRepeatEnded;  // the second also after a press that never repeated

    double PressStartedTime() const { return _pressStartedTime; }
    double RepeatStartedTime() const { return _repeatStartedTime; }
    double PressUnscaledElapsedTime() const;
    double RepeatUnscaledElapsedTime() const;

    void OnFrame() override;
    void OnDisable() override;
    void OnPointerClick(const Pointer& pointer) override;

    FIELDS(JRepeatButton, repeatStartDelay, repeatStartInterval, repeatEndInterval, durationToRepeatEndInterval,
           useWaitPerCount, waitPerCount, waitStartTime, waitEndTime, durationToWaitEndTime, startRepeatCount,
           OnRepeatStarted, OnRepeatEnded);

private:
    void BeginPress(double now);
    void EndPress();
    void ClickAgain(double now);
    float IntervalAt(double now) const;

    double _pressStartedTime = 0, _repeatStartedTime = 0, _nextInvokeTime = 0;
    int32_t _repeatCount = 0;
    bool _isPressStarted = false, _isRepeatStarted = false;
};
