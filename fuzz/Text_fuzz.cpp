/*
 * Sets the input as text in a style and box that follow from its length, then checks that the
 * measured size, the position at a point, its caret and the steps to its neighbours agree.
 */
#include "engine/draw/Text.h"

#include <cstdlib>

#include "engine/draw/Draw.h"
#include "fuzz/Fuzz.h"

FUZZ(Text) {
    // The length alone picks the case, so an input replays alike: 7 bytes give Sentence, a box of
    // 161 by 40, alignment 1 and fit 0.
    const size_t choice = input.size();
    const TextStyle style = TextStyle::Of(choice % 3 ? TextLook::Sentence : TextLook::Button);
    const Vector2 box{float(choice % 11 * 23), float(choice % 5 * 20)};
    Draw::BeginFrame();
    const Picture picture = Text::Set(input, style, box, Align(choice % 6), Fit(choice % 7 % 4), 0.5f).picture;
    if (picture.width * picture.height < 20'000) Draw::Read(picture);

    const Vector2 size = Text::Measure(input, style, box.x);
    const size_t position = Text::PositionAt(input, style, box.x, size / 2);
    const Vector2 caret = Text::CaretPlace(input, style, box.x, position);
    if (position > input.size() || !(caret.y < size.y)) std::abort();
    if (position < input.size() && Text::NextPosition(input, position) <= position) std::abort();
    if (position > 0 && Text::PreviousPosition(input, position) >= position) std::abort();
}
