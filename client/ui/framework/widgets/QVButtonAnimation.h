#pragma once

#include "client/game/motion/QVAnimationUI.h"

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
