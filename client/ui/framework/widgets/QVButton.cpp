/*
 * Gives buttons their feel: QVButton scales its object down on a press and back on release, and
 * plays a sound by its index, while QVButtonAnimation plays the clips of its present state. The
 * scale to return to is read in OnStart, so it must be the resting one by then.
 */
#include "client/ui/framework/widgets/QVButton.h"

#include "client/DOduradira/Services/JAudio.h"
#include "engine/motion/Tween.h"

COMPONENT(QVButton);
COMPONENT(QVButtonAnimation);

void QVButton::OnPointerDown(const Pointer& pointer) {
    Button::OnPointerDown(pointer);
    // Stays set after the release too, as growing back takes animDuration; OnDisable then puts the
    // scale right at once.
    _isScaled = true;
    // Reckoned from the resting scale and not from the present one, so quick presses in a row
    // don't shrink it further: at 0.95 a scale of 2 goes to 1.9 each time.
    ScaleTo(Object(), _originalScale * pressScale, animDuration, {.ease = pressEase});
}

void QVButton::OnPointerUp(const Pointer& pointer) {
    Button::OnPointerUp(pointer);
    ScaleTo(Object(), _originalScale, animDuration, {.ease = releaseEase});
}

void QVButton::OnPointerClick(const Pointer& pointer) {
    Button::OnPointerClick(pointer);
    if (index > 0) JAudio::Instance()->PlaySFX(index);
}

// Its click may hide it before it has grown back.
void QVButton::OnDisable() {
    Button::OnDisable();
    if (std::exchange(_isScaled, false)) Object().SetLocalScale(_originalScale);
}

void QVButtonAnimation::OnAwake() {
    QVAnimationUI::OnAwake();
    // Forced, because the index is 0 from the start and SetType would otherwise take the state as
    // already shown and play nothing.
    SetType(0, true);
}

void QVButtonAnimation::SetType(int32_t index, bool isForce) {
    if (!HasType(index) || (index == _buttonTypeIndex && !isForce)) return;
    _buttonTypeIndex = index;
    Play(buttonEventTypes[size_t(index)].defaultAnim, {.loop = true});
}

void QVButtonAnimation::OnPressDownButton() {
    if (HasType(_buttonTypeIndex))
        PlayQueue(buttonEventTypes[size_t(_buttonTypeIndex)].onPressDownAnimation, {.loop = true});
}

void QVButtonAnimation::OnPressUpButton() {
    if (HasType(_buttonTypeIndex))
        PlayQueue(buttonEventTypes[size_t(_buttonTypeIndex)].onPressUpAnimation, {.loop = true});
}
