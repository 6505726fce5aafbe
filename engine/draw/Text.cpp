/*
 * Answers questions about text and draws it by way of TextLayout, remembering sizes, caret places
 * and finished pictures. Each memo's key holds the text and the choices that its result depends
 * on; what is not in a key, the language and the number units, makes the memos be forgotten when
 * it changes. IsCut and PositionAt remember nothing and lay the text out on every call.
 */
#include "engine/draw/Text.h"

#include "engine/draw/Bitmaps.h"
#include "engine/draw/text/Lettering.h"

using namespace detail;

namespace {

Memo<std::optional<Vector2>, 4> sizes;
Memo<std::optional<Vector2>, 5> carets;
Memo<std::optional<PlacedPicture>, 8> pictures;

// Packs four choices of one byte each into a single number of the key.
uint32_t ChoicesOf(const TextStyle& style, Align align = {}, Fit fit = {}) {
    return Bits(std::array{uint8_t(style.face), uint8_t(style.hasMarkup), uint8_t(align), uint8_t(fit)});
}

}  // namespace

Vector2 Text::Measure(std::string_view text, const TextStyle& style, float width) {
    // Colours are not in the key, since they don't change the size.
    std::optional<Vector2>& size = sizes.At(text, {ChoicesOf(style), Bits(style.size), Bits(style.edge), Bits(width)});
    if (!size) size = TextLayout(text, style, width).Size();
    return *size;
}

float Text::LineHeight(const TextStyle& style) { return TextLayout::LineHeight(style.face, PossibleSize(style.size)); }

bool Text::IsCut(std::string_view text, const TextStyle& style, Vector2 box, Fit fit) {
    return !text.empty() && TextLayout::Fitted(text, style, box, fit).IsCut();
}

PlacedPicture Text::Set(std::string_view text, const TextStyle& style, Vector2 box, Align align, Fit fit,
                        float pixelsPerUnit) {
    if (text.empty() || !(pixelsPerUnit > 0)) return {};
    std::optional<PlacedPicture>& kept =
        pictures.At(text, {ChoicesOf(style, align, fit), Bits(style.size), Bits(style.edge), Bits(style.color),
                           Bits(style.edgeColor), Bits(box.x), Bits(box.y), Bits(pixelsPerUnit)});
    // A result with an empty place has no picture that could expire, so it stands. Any other is
    // set anew once its bitmap is gone.
    if (!kept || (!kept->place.IsEmpty() && !Bitmaps::Use(kept->picture))) {
        TextLayout layout = TextLayout::Fitted(text, style, box, fit);
        // Has to happen before Letter, which turns the layout into a picture.
        if (align == Align::Center || align == Align::Top) layout.Balance();
        kept = Letter(layout, style.edgeColor, box, align, pixelsPerUnit);
    }
    return *kept;
}

Vector2 Text::CaretPlace(std::string_view text, const TextStyle& style, float width, size_t position) {
    // Limited before the key is built, so all positions beyond the end share one entry.
    position = std::min(position, text.size());
    std::optional<Vector2>& place =
        carets.At(text, {ChoicesOf(style), Bits(style.size), Bits(style.edge), Bits(width), uint32_t(position)});
    if (!place) place = TextLayout(text, style, width).CaretPlace(position);
    return *place;
}

size_t Text::PositionAt(std::string_view text, const TextStyle& style, float width, Vector2 place) {
    return TextLayout(text, style, width).PositionAt(place);
}

size_t Text::NextPosition(std::string_view text, size_t position) { return NextLetter(text, position); }

size_t Text::PreviousPosition(std::string_view text, size_t position) { return PreviousLetter(text, position); }

void Text::SetLanguage(std::string_view code) {
    if (Fonts::SetLanguage(code)) ForgetMemos();
}

void Text::SetNumberUnits(std::vector<NumberUnit> units) {
    TextLayout::numberUnits = std::move(units);
    // The units are in no key, so results with the old ones would otherwise still be found.
    ForgetMemos();
}
