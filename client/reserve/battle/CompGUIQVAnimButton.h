#pragma once

#include "engine/Component.h"

class QVAnimationUI;

/// The clips of a button: at rest, and one after another when it is pressed and let go.
struct ButtonEventType {
    std::string defaultAnim;
    std::vector<std::string> onPressDownAnimation, onPressUpAnimation;

    FIELDS(ButtonEventType, defaultAnim, onPressDownAnimation, onPressUpAnimation);
};

/// Plays two clips when a finger goes down on its object, and two others when it is lifted.
class CompGUIQVAnimButton : public Component {
public:
    void OnPointerDown(const Pointer&) override;
    void OnPointerUp(const Pointer&) override;

private:
    std::string pushAnim, pushIdleAnim, pullAnim, idleanim;
    Ref<QVAnimationUI> animation;

    FIELDS(CompGUIQVAnimButton, pushAnim, pushIdleAnim, pullAnim, idleanim, animation);
};
