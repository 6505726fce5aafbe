/*
 * Draws the end of a list, or its emptiness. DrawAlone and PlaceOfWords ask the same HasGround, so
 * the words stand above the meadow or, in a small list, under the sleeper.
 */
#include "engine/widgets/Meadow.h"

#include <algorithm>

namespace {

constexpr char kGround[] = "meadow", kSleeper[] = "doze";
constexpr Vector2 kSleeperSize{150, 120};
constexpr float kApart = 16, kLeastGround = 72, kLeastWidth = 300, kWordsHeight = 56;

float GroundHeight() { return Surfaces::ShapeOf(kGround).size.y; }
bool HasGround(Vector2 size) { return size.x >= kLeastWidth && size.y >= GroundHeight() + kWordsHeight; }

}  // namespace

void Meadow::DrawGround(const Pen& pen) {
    pen.Surface(kGround, {0, pen.size.y - GroundHeight(), pen.size.x, GroundHeight()});
}

void Meadow::DrawBelow(const Pen& pen, float free) {
    if (free >= kLeastGround && pen.size.x >= kLeastWidth) DrawGround(pen);
}

void Meadow::DrawAlone(const Pen& pen) {
    if (HasGround(pen.size)) {
        DrawGround(pen);
        return pen.Icon(kSleeper, {0, pen.size.y - kSleeperSize.y - kApart, pen.size.x, kSleeperSize.y});
    }
    // In a list 200 high and without ground, the sleeper is 92 high, from 16 to 108, and the words
    // begin at 114.
    const float middle = pen.size.y / 2, height = std::min(kSleeperSize.y, middle - 8);
    pen.Icon(kSleeper, {0, middle + 8 - height, pen.size.x, height});
}

Rect Meadow::PlaceOfWords(Vector2 size) {
    const float top = HasGround(size) ? (size.y - GroundHeight() - kWordsHeight) / 2 : size.y / 2 + 14;
    return {16, top, size.x - 32, kWordsHeight};
}
