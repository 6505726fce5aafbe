#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Picture.h"
#include "engine/draw/TextStyle.h"

/// Measures and sets UTF-8 in any script. `<color=#ff8800>`, `<color=red>`, `<#ff8800>`, `<size=24>`, `<b>` and their
/// ends are markup; all else is text, whatever its bytes. Sizes are in the units of the style: lines break at the same
/// places on every screen, and measuring makes no picture. Answers are kept, so asking in each frame is cheap.
struct Text {
    /// What it takes with its ink edge, in lines of at most this width; 0: only a line feed begins a line.
    /// In a box of this size a sentence is neither smaller nor cut. An empty text is one line high.
    static Vector2 Measure(std::string_view text, const TextStyle& style, float width = 0);
    static float LineHeight(const TextStyle& style);
    /// Whether Set leaves a part of it out, for want of room.
    static bool IsCut(std::string_view text, const TextStyle& style, Vector2 box, Fit fit);

    /// One picture of the text in a box of so many units. Don't keep it: it is freed when nobody has drawn it for a
    /// while.
    static PlacedPicture Set(std::string_view text, const TextStyle& style, Vector2 box, Align align, Fit fit,
                             float pixelsPerUnit = 1);

    /// The upper end of a caret before this byte, from the left upper corner of the text as Measure sees it.
    static Vector2 CaretPlace(std::string_view text, const TextStyle& style, float width, size_t position);
    /// The byte whose caret is nearest to a place.
    static size_t PositionAt(std::string_view text, const TextStyle& style, float width, Vector2 place);
    /// One letter further or back, with all its accents; they stop at the text's ends.
    static size_t NextPosition(std::string_view text, size_t position);
    static size_t PreviousPosition(std::string_view text, size_t position);

    /// "ja", "ko", "zh-Hans", "zh-Hant" or "zh-TW" choose the forms of Chinese letters; for others they are simplified.
    static void SetLanguage(std::string_view code);
    /// How the language shortens a number that is too wide for its box, from the smallest: {{3, "K"}, {6, "M"}}.
    static void SetNumberUnits(std::vector<NumberUnit> units);
};
