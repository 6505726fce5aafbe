/*
 * Moves a number from its current value to a target over a span of unscaled time. SetValue stores
 * both ends and counts once at once, OnFrame goes on until the target is reached, and SetText
 * writes the label.
 */
#include "client/ui/framework/widgets/CompGUITextAnim.h"

#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/math/Scalars.h"
#include "engine/values/Format.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUITextAnim);

void CompGUITextAnim::Binding() {
    if (!text) text = GetComponent<Label>();
}

void CompGUITextAnim::SetValue(BigInt value, float animationTime, Callback<> endCallback) {
    if (!text) return;
    _beginValue = _currentValue;
    _targetValue = std::move(value);
    _animationTime = animationTime;
    _currentTime = 0;
    _endCallback = std::move(endCallback);
    _playAnimation = true;
    Count();
}

void CompGUITextAnim::SetText(const BigInt& value, bool isForce) {
    if (value == _currentValue && !isForce) return;
    _currentValue = value;
    if (!text) return;
    const std::string number = CountText(value, TextSetting.useSimpleNum);
    text->text = TextSetting.useSimpleNum ? number : Format(TextSetting.format, {number});
}

void CompGUITextAnim::OnFrame() {
    if (_playAnimation) Count();
}

void CompGUITextAnim::Count() {
    constexpr int32_t kSteps = 1000;
    const float share = _animationTime > 0 ? Clamp01(_currentTime / _animationTime) : 1;
    // The time advances after the share is taken, so the call from SetValue still shows the old
    // value, unless the time is 0.
    _currentTime += Time::UnscaledDelta();
    // Multiplies before it divides, or small gaps would vanish: from 10 to 20 at a quarter, 10 *
    // 250 / 1000 = 2 gives 12.
    const BigInt shown = _beginValue + (_targetValue - _beginValue) * int32_t(share * kSteps) / kSteps;
    const bool hasArrived = shown == _targetValue;
    SetText(shown, hasArrived);
    if (!hasArrived) return;
    _playAnimation = false;
    // The member is emptied before the call, so the callback may start a new count with a callback
    // of its own.
    std::exchange(_endCallback, {})();
}
