#pragma once

// Small components that pass the player's input on, or answer it.

#include "engine/Component.h"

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
