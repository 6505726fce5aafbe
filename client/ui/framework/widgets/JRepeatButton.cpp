/*
 * Turns a held press into a run of clicks. OnFrame begins the press in the first frame in which it
 * sees the button pressed, clicks again as often as the planned time is passed, and ends the press
 * once it is let go or disabled. Whether the press has repeated is remembered beyond its end,
 * since OnPointerClick still has to swallow the click of the release.
 */
#include "client/ui/framework/widgets/JRepeatButton.h"

#include "engine/math/Scalars.h"
#include "engine/objects/Time.h"

COMPONENT(JRepeatButton);

double JRepeatButton::PressUnscaledElapsedTime() const { return Time::Unscaled() - _pressStartedTime; }
// Negative during the start delay, because BeginPress sets the start of the repeats ahead of now.
double JRepeatButton::RepeatUnscaledElapsedTime() const { return Time::Unscaled() - _repeatStartedTime; }

void JRepeatButton::OnFrame() {
    if (!IsPressed()) return EndPress();
    const double now = Time::Unscaled();
    if (!_isPressStarted) BeginPress(now);
    if (now > _nextInvokeTime) ClickAgain(now);
}

/// A press may end without a click, when the finger has left it; so the next one begins afresh.
void JRepeatButton::BeginPress(double now) {
    _isPressStarted = true;
    _isRepeatStarted = false;
    _pressStartedTime = now;
    _repeatStartedTime = _nextInvokeTime = now + repeatStartDelay;
    _repeatCount = startRepeatCount;
}

void JRepeatButton::EndPress() {
    if (std::exchange(_isPressStarted, false)) OnRepeatEnded.Raise();
}

void JRepeatButton::ClickAgain(double now) {
    if (!std::exchange(_isRepeatStarted, true)) OnRepeatStarted.Raise();
    ++_repeatCount;
    // Added to the planned time and not to now, so that a late frame doesn't shift the rhythm. A
    // frame clicks once at most, so what is overdue is made up in the frames that follow. The
    // count is raised before this, so with a waitPerCount of 5, counted from 0, the longer pause
    // follows the fifth click.
    _nextInvokeTime += IntervalAt(now);
    onClick.Raise();
}

float JRepeatButton::IntervalAt(double now) const {
    const float held = float(now - _repeatStartedTime);
    const auto between = [held](float start, float end, float duration) {
        return Lerp(start, end, duration > 0 ? Clamp01(held / duration) : 1);
    };
    // With 0.5 falling to 0.1 over 1 second, a repeat held for half a second gives 0.3. A duration
    // of 0 or less gives the end value at once.
    const float interval = between(repeatStartInterval, repeatEndInterval, durationToRepeatEndInterval);
    const bool waits = useWaitPerCount && waitPerCount > 0 && _repeatCount % waitPerCount == 0;
    return interval + (waits ? between(waitStartTime, waitEndTime, durationToWaitEndTime) : 0);
}

void JRepeatButton::OnDisable() {
    EndPress();
    Button::OnDisable();
}

/// The release of a press that has repeated is no click.
void JRepeatButton::OnPointerClick(const Pointer& pointer) {
    if (!std::exchange(_isRepeatStarted, false)) Button::OnPointerClick(pointer);
    OnRepeatEnded.Raise();
}
