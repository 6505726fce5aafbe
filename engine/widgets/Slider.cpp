/*
 * Keeps a number between two ends, draws it as a bar with a knob and lets a finger drag it. Set,
 * SetSilently and Value all pass through Allowed, so a value stored before the limits changed
 * still reads within them.
 */
#include "engine/widgets/Slider.h"

#include <algorithm>

#include "engine/widgets/Gauge.h"

COMPONENT(Slider);

namespace {

constexpr Vector2 kKnob{36, 38};
constexpr float kGrooveHeight = 20;

}  // namespace

// NaN fails the first comparison and gives min. With min 0, max 11 and step 4, 5 gives 4, while
// 10.5 rounds to 12 and is cut to 11.
float Slider::Allowed(float wanted) const {
    if (!(wanted > min) || max <= min) return min;
    if (wanted >= max) return max;
    return step > 0 ? std::min(min + std::round((wanted - min) / step) * step, max) : wanted;
}

void Slider::Set(float newValue) {
    const float before = Value();
    SetSilently(newValue);
    if (value != before) onChange.Raise(value);
}

float Slider::Share() const { return max > min ? (Value() - min) / (max - min) : 0; }

Vector2 Slider::WantedSize(float width) const { return {width > 0 ? width : 240, 48}; }

void Slider::Draw(const Pen& pen) {
    if (!hasKnob) return Gauge::DrawBar(pen, pen.Whole(), Share(), color);
    const Pen faded = pen.Faded(LooksInteractable(pen) ? 1 : 0.5f);
    const float knobLeft = (pen.size.x - kKnob.x) * Share();
    const Rect groove{0, (pen.size.y - kGrooveHeight) / 2, pen.size.x, kGrooveHeight};
    Gauge::DrawBar(faded, groove, (knobLeft + kKnob.x / 2) / pen.size.x, color);
    faded.Surface("knob", {knobLeft, (pen.size.y - kKnob.y) / 2, kKnob.x, kKnob.y});
}

void Slider::OnDrag(const Pointer& pointer) {
    // Half a knob is taken off so that its middle comes under the finger, the inverse of what Draw
    // does.
    if (hasKnob && IsInteractable())
        SetShare((PlaceOf(pointer).x - kKnob.x / 2) / std::max(Object().Size().x - kKnob.x, 1.f));
}
