/*
 * Draws a groove and over it a bar as long as value is of max. DrawBar is static and needs no
 * component, only a pen and a place.
 */
#include "engine/widgets/Gauge.h"

#include <algorithm>

#include "engine/canvas/JoinedName.h"

COMPONENT(Gauge);

void Gauge::DrawBar(const Pen& pen, Rect place, float share, std::string_view color) {
    pen.Surface("gauge", place);
    // Turned this way round, the test also ends here for a share that is not a number.
    if (!(share > 0)) return;
    const float rim = std::min(Surfaces::ShapeOf("gauge").pad.left, place.height / 6);
    Rect filled = Borders{rim, rim, rim, rim}.Inside(place);
    // The least that is more than nothing is a whole bead.
    filled.width = std::min(std::max(filled.width * share, filled.height), filled.width);
    pen.Bar(JoinedName("fill_", color), filled);
}

Vector2 Gauge::WantedSize(float width) const { return {width > 0 ? width : 240, 32}; }

void Gauge::Draw(const Pen& pen) {
    DrawBar(pen, pen.Whole(), max > 0 ? value / max : 0, color);
    TextStyle style = TextStyle::Of(TextLook::Number);
    if (pen.size.y < 28) style.size = 16;
    pen.Text(text, style, Borders{8, -8, 8, -8}.Inside(pen.Whole()));
}
