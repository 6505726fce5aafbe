#pragma once

// Buttons with a feel of their own.

#include "client/game/motion/QVAnimationUI.h"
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

/// A figure that is a button: each of its states has clips for resting, for the press and for the release.
class QVButtonAnimation : public QVAnimationUI {
public:
    struct ButtonEventType {
        std::string defaultAnim;
        std::vector<std::string> onPressDownAnimation, onPressUpAnimation;  // the last of each loops
        FIELDS(ButtonEventType, defaultAnim, onPressDownAnimation, onPressUpAnimation);
    };

    /// Nothing for a state that it lacks, nor without force for the one that it is in.
    void SetType(int32_t index, bool isForce = false);
    void OnPressDownButton();
    void OnPressUpButton();

    void OnAwake() override;
    void OnPointerDown(const Pointer&) override { OnPressDownButton(); }
    void OnPointerUp(const Pointer&) override { OnPressUpButton(); }
    void OnPointerClick(const Pointer&) override {}  // so that it is no click of what lies around it

private:
    bool HasType(int32_t index) const { return index >= 0 && index < std::ssize(buttonEventTypes); }

    std::vector<ButtonEventType> buttonEventTypes;
    int32_t _buttonTypeIndex = 0;

    FIELDS(QVButtonAnimation, buttonEventTypes);
};
