/*
 * Adds a change of size and a sound to what Button does. Both tweens aim at sizes derived from the
 * scale stored in OnStart, so quick taps don't shrink the button further and further.
 */
#include "client/reserve/framework/QVButton.h"

#include "client/DOduradira/Services/JAudio.h"
#include "engine/motion/Tween.h"

COMPONENT(QVButton);

void QVButton::OnPointerDown(const Pointer& pointer) {
    Button::OnPointerDown(pointer);
    _isScaled = true;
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
    // A release leaves _isScaled set, because the button may still be growing when it is disabled.
    if (std::exchange(_isScaled, false)) Object().SetLocalScale(_originalScale);
}
