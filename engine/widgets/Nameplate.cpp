#include "engine/widgets/Nameplate.h"

#include <algorithm>

#include "engine/widgets/Label.h"

COMPONENT(Nameplate);

static constexpr float kEnds = 7;  // beyond the letters, on either side

void Nameplate::OnAwake() { _label = GetComponent<Label>(); }

void Nameplate::Draw(const Pen& pen) {
    if (!_label || _label->text.empty()) return;
    const float width = std::min(_label->WantedSize().x, pen.size.x) + 2 * kEnds;
    pen.Surface(surface, {(pen.size.x - width) / 2, 0, width, pen.size.y}, {.a = _label->color.a});
}
