#pragma once

#include "engine/motion/Ease.h"
#include "engine/widgets/Button.h"

/// Shrinks while it is pressed, and has a sound of its own.
class QVButton : public Button {
public:
    float pressScale = 0.95f;
    float animDuration = 0.1f;  // seconds, each way
    Ease pressEase = Ease::OutQuad, releaseEase = Ease::OutBack;
    int32_t index = 3000;  // of its sound; 0 and less: none

    QVButton() { hasSound = false; }

    void OnStart() override { _originalScale = Object().LocalScale(); }
    void OnDisable() override;
    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerClick(const Pointer& pointer) override;

    FIELDS(QVButton, pressScale, animDuration, pressEase, releaseEase, index);

private:
    Vector3 _originalScale = Vector3::kOne;
    bool _isScaled = false;  // it has been pressed since it began to run
};
