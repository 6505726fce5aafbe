/*
 * Shows a text and asks the layouts above for a new round when it has changed. WantedSize and Draw
 * share Style, so what is measured is what is drawn; OnLateFrame compares with what was last told,
 * so Revise runs only on a difference.
 */
#include "engine/widgets/Label.h"

#include "engine/draw/Text.h"
#include "engine/widgets/Caption.h"

COMPONENT(Label, INT32_MAX);  // after all who may write its text

TextStyle Label::Style() const {
    TextStyle style = TextStyle::Of(look);
    if (letterSize > 0) style.size = letterSize;
    if (const Color opaque{color.r, color.g, color.b}; opaque != Color{}) style.color = Rgba::Of(opaque);
    if (hasOutline) style.edge = outlineWidth, style.edgeColor = Rgba::Of(outlineColor);
    // The letters carry the alpha themselves here, and Draw then tints by 1, or the outline would
    // fade along.
    if (hasOutline && !outlineFades) style.color = style.color * Rgba::Of({.a = color.a});
    style.hasMarkup = hasMarkup;
    return style;
}

Vector2 Label::WantedSize(float width) const {
    const Vector2 wanted = Text::Measure(text, Style(), fit == Fit::None ? 0 : width);
    return mostWidth > 0 ? Vector2{std::min(wanted.x, mostWidth), wanted.y} : wanted;
}

void Label::OnAwake() {
    if (translateId) translateId(text);
}

void Label::OnLateFrame() {
    if (text == _toldText && look == _toldLook && letterSize == _toldLetterSize) return;
    _toldText = text;
    _toldLook = look;
    _toldLetterSize = letterSize;
    Object().Revise();
}

// The alpha is a tint, so that a fading text stays one picture.
void Label::Draw(const Pen& pen) {
    const float fading = hasOutline && !outlineFades ? 1 : color.a;
    pen.Text(text, Style(), pen.Whole(), align, fit, {.a = fading});
}
