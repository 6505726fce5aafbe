#pragma once

#include "engine/canvas/Widget.h"

/// A gauge with a knob.
class Slider : public Control {
public:
    Event<float> onChange;
    float min = 0, max = 1;
    float step = 0;  // 0: any value
    std::string color = "honey";
    bool hasKnob = true;  // without one it only shows its value, as a gauge does

    /// Always within min and max, and on a step or at an end.
    float Value() const { return Allowed(value); }
    /// Tells onChange, if it differs, before it returns.
    void Set(float newValue);
    void SetSilently(float newValue) { value = Allowed(newValue); }
    /// Value from 0 at min to 1 at max.
    float Share() const;
    void SetShare(float share) { Set(min + (max - min) * share); }

    Vector2 WantedSize(float width = 0) const override;
    void Draw(const Pen& pen) override;
    void OnPointerDown(const Pointer& pointer) override { OnDrag(pointer); }
    void OnDrag(const Pointer& pointer) override;

private:
    float Allowed(float wanted) const;

    float value = 0;

    FIELDS(Slider, onChange, min, max, step, color, hasKnob, value);
};
