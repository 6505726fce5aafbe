#pragma once

#include "engine/canvas/Widget.h"

class Toggle : public Control {
public:
    Event<bool> onChange;
    std::string look = "toggle";  // the surfaces of this name with _on and _off; "" draws nothing

    bool IsOn() const { return isOn; }
    /// Tells onChange, if it differs, before it returns.
    void Set(bool isNowOn);
    void SetSilently(bool isNowOn) { isOn = isNowOn; }

    Vector2 WantedSize(float width = 0) const override;
    void Draw(const Pen& pen) override;
    void OnPointerClick(const Pointer& pointer) override;

private:
    bool isOn = false;

    FIELDS(Toggle, onChange, look, isOn);
};
