/*
 * Draws a surface behind the letters of a Label found at awaking. Width, side and alpha are read
 * from it at each draw, so changes of the label need no message.
 */
#include "engine/widgets/Nameplate.h"

#include <algorithm>

#include "engine/widgets/Label.h"

COMPONENT(Nameplate);

static constexpr float kEnds = 7;  // beyond the letters, on either side

void Nameplate::OnAwake() { _label = GetComponent<Label>(); }

void Nameplate::Draw(const Pen& pen) {
    if (!_label || _label->text.empty()) return;
    const float width = std::min(_label->WantedSize().x, pen.size.x), free = pen.size.x - width;
    const float left = _label->align == Align::Left ? 0 : _label->align == Align::Right ? free : free / 2;
    pen.Surface(surface, {left - kEnds, 0, width + 2 * kEnds, pen.size.y}, {.a = _label->color.a});
}
