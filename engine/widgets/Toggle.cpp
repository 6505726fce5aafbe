/*
 * Draws a switch by its state and flips it on a click, after raising the sound event that it
 * shares with buttons. Set stores the state before it tells onChange, so a listener that calls
 * IsOn gets the new one.
 */
#include "engine/widgets/Toggle.h"

#include "engine/canvas/JoinedName.h"
#include "engine/widgets/Button.h"

COMPONENT(Toggle);

void Toggle::Set(bool isNowOn) {
    if (std::exchange(isOn, isNowOn) != isNowOn) onChange.Raise(isNowOn);
}

Vector2 Toggle::WantedSize(float) const {
    return look.empty() ? Vector2{} : Surfaces::ShapeOf(JoinedName(look, "_on")).size;
}

void Toggle::Draw(const Pen& pen) {
    if (look.empty()) return;
    const JoinedName surface(look, isOn ? "_on" : "_off");
    const SurfaceShape shape = Surfaces::ShapeOf(surface);
    Rect place = pen.Whole();
    if (shape.cut == Borders{}) {  // a switch keeps its size in a larger area of touch
        // A shape of 60 by 40 in an area of 100 by 80 lies at {20, 20}; if either side is too
        // short, Fitted finds the place.
        const Vector2 spare = (pen.size - shape.size) / 2;
        place = spare.x >= 0 && spare.y >= 0 ? Rect{spare.x, spare.y, shape.size.x, shape.size.y}
                                             : Pen::Fitted(shape.size, place);
    }
    pen.Surface(surface, place, {.a = LooksInteractable(pen) ? 1 : 0.5f});
}

void Toggle::OnPointerClick(const Pointer&) {
    if (!IsInteractable()) return;
    Button::OnAnySounds().Raise();
    Set(!isOn);
}
