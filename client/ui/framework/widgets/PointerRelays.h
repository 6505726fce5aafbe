#pragma once

// Small components that pass the player's input on, or answer it.

#include "engine/Component.h"

class Button;

class JUI_ButtonEvent : public Component {
public:
    Callback<const Pointer&> onPointerDown, onPointerUp, onPointerExit;

    void OnPointerDown(const Pointer& pointer) override { onPointerDown(pointer); }
    void OnPointerUp(const Pointer& pointer) override { onPointerUp(pointer); }
    void OnPointerExit(const Pointer& pointer) override { onPointerExit(pointer); }

    FIELDS(JUI_ButtonEvent);
};

class JUI_DragEvent : public Component {
public:
    Callback<const Pointer&> onBeginDrag, onDrag, onEndDrag, onClick;

    void OnDragBegin(const Pointer& pointer) override { onBeginDrag(pointer); }
    void OnDrag(const Pointer& pointer) override { onDrag(pointer); }
    void OnDragEnd(const Pointer& pointer) override { onEndDrag(pointer); }
    void OnPointerClick(const Pointer& pointer) override { onClick(pointer); }

    FIELDS(JUI_DragEvent);
};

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

/// Vibrates once each time that it begins to run.
class JVibrator : public Component {
public:
    float delay = 0;  // game seconds

    void Vibrate();

    void OnEnable() override { _start = Time::Game() + delay; }
    void OnFrame() override;

    FIELDS(JVibrator, delay);

private:
    std::optional<double> _start;  // none when it is done
};
