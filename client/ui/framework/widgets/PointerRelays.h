#pragma once

// Small components that pass the player's input on, or answer it.

#include "engine/Component.h"

class Button;

/// For a panel that lies over others: the back key hides its object, or destroys it, or does what `onBack` is wired to.
/// Within a window or popup that is the first step of its own way back.
class CompGUICloseOnBackButton : public Component {
public:
    /// The top one of those that are shown there. False when there is none.
    static bool CloseTopIn(const GameObject& room);

    bool destroyOnBack = false;
    Event<> onBack;

    void OnBackButtonClicked();

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(CompGUICloseOnBackButton, destroyOnBack, onBack);
};

/// The button hides its object, whatever the name says.
class CompGUIDestroyButton : public Component {
public:
    void OnButtonClicked() { Object().SetActive(false); }

    void OnAwake() override;

private:
    Ref<Button> button;

    FIELDS(CompGUIDestroyButton, button);
};
