/*
 * Draws a picture, or the part of it that fill leaves, in the rectangle of its object.
 * PlaceOfPicture says where the whole picture lies; Draw and LetsThrough both ask it, so a touch
 * is tested where the picture is drawn. A partial fill does not resize the picture: it is drawn
 * whole under a clip, once for each part.
 */
#include "engine/widgets/Image.h"

#include <algorithm>
#include <numbers>

#include "engine/draw/Draw.h"

COMPONENT(Image);
COMPONENT(RawImage);

namespace {

bool IsSurface(std::string_view picture) { return picture.starts_with("ui/") && Surfaces::Has(picture); }

/// The smallest rectangle of this form around the place.
Rect Covering(Vector2 form, Rect place) {
    if (!(form.x > 0 && form.y > 0)) return place;
    // The larger ratio fills both sides: a form of 100 by 50 in a place of 200 by 200 becomes 400
    // by 200 and hangs over by 100 at the left and at the right.
    const Vector2 size = form * std::max(place.width / form.x, place.height / form.y);
    const Vector2 corner = place.Center() - size / 2;
    return {corner.x, corner.y, size.x, size.y};
}

Rect FilledPart(Rect place, float share, FillFrom from) {
    const Vector2 rest = place.Size() * (1 - share);
    // From Right, a quarter of a width of 200 begins 150 further on and is 50 wide.
    if (from == FillFrom::Right) place.x += rest.x;
    if (from == FillFrom::Bottom) place.y += rest.y;
    if (from == FillFrom::Left || from == FillFrom::Right) place.width -= rest.x;
    if (from == FillFrom::Top || from == FillFrom::Bottom) place.height -= rest.y;
    return place;
}

/// Clipping is rectangular, so a sector is whole quarters and then one strip for each unit of the last one's height.
void ForEachPartOfSector(Rect place, float share, auto take) {
    const Vector2 middle = place.Center(), half = place.Size() / 2;
    const int whole = int(share * 4);
    // The factor of the two halves fits the angle to a place that is not square. Even quarters
    // fill outwards from the upright middle line, odd ones towards it, hence the two cases below.
    const float slope = std::abs(std::tan(share * 2 * std::numbers::pi_v<float>)) * half.x / half.y;
    for (int quarter = 0; quarter <= whole; ++quarter) {
        const bool isRight = quarter < 2, isUpper = quarter == 0 || quarter == 3;
        const auto takeAway = [&](float fromX, float toX, float fromY, float toY) {  // all away from the middle
            take(Rect{middle.x + (isRight ? fromX : -toX), middle.y + (isUpper ? -toY : fromY), toX - fromX,
                      toY - fromY});
        };
        if (quarter < whole) {
            takeAway(0, half.x, 0, half.y);
            continue;
        }
        for (float y = 0; y < half.y; ++y) {
            const float edge = std::min((y + 0.5f) * slope, half.x);
            quarter % 2 == 0 ? takeAway(0, edge, y, y + 1) : takeAway(edge, half.x, y, y + 1);
        }
    }
}

}  // namespace

Vector2 Image::WantedSize(float) const {
    if (picture.empty()) return {};
    return IsSurface(picture) ? Surfaces::ShapeOf(picture).size : ::Draw::NaturalSize(picture);
}

bool Image::IsStretched() const {
    return !keepsForm || (IsSurface(picture) && Surfaces::ShapeOf(picture).cut != Borders{});
}

Rect Image::PlaceOfPicture(Rect whole) const {
    // Covering comes first, so it also overrides stretching.
    if (covers) return Covering(WantedSize(), whole);
    return IsStretched() ? whole : Pen::Fitted(WantedSize(), whole);
}

/// A small copy is exact enough for a finger.
bool Image::LetsThrough(Vector2 place) const {
    if (leastTouchedAlpha <= 0 || picture.empty() || IsSurface(picture)) return false;
    constexpr int32_t kWidth = 64;
    const Rect drawn = PlaceOfPicture({0, 0, Object().Size().x, Object().Size().y});
    const Pixels pixels = ::Draw::Read(::Draw::Load(picture, kWidth));
    const Vector2 share{(place.x - drawn.x) / drawn.width, (place.y - drawn.y) / drawn.height};
    if (!Rect{0, 0, 1, 1}.Contains(share)) return true;
    // A share of 1 would give the column after the last: of 64 columns, 64 becomes 63.
    const auto at = [](float part, int32_t count) { return std::min(int32_t(part * float(count)), count - 1); };
    // At 0.5 the bound is 127.5, so an alpha of 127 lets the touch through and 128 stops it.
    return float(pixels.At(at(share.x, pixels.width), at(share.y, pixels.height)).a) < leastTouchedAlpha * 255;
}

void Image::Draw(const Pen& pen) {
    if (picture.empty() || !(fill > 0) || pen.Whole().IsEmpty()) return;
    const bool isSurface = IsSurface(picture);
    const Rect place = PlaceOfPicture(pen.Whole());
    const auto draw = [&] { isSurface ? pen.Surface(picture, place, color) : pen.Art(picture, place, color, false); };
    const auto drawPart = [&](Rect part) {
        if (part.IsEmpty()) return;
        const auto clipping = pen.Clip(part);
        draw();
    };
    // Only the rectangle cuts a covering picture; a fill above 0 does not shorten it.
    if (covers) return drawPart(pen.Whole());
    if (fill >= 1) return draw();
    if (fillFrom == FillFrom::Round) return ForEachPartOfSector(place, fill, drawPart);
    drawPart(FilledPart(place, fill, fillFrom));
}

void RawImage::Draw(const Pen& pen) {
    if (!picture && !_name.empty()) pen.Art(_name, pen.Whole(), color, keepsForm);
    if (picture) pen.Copy(picture, keepsForm ? Pen::Fitted(picture.Size(), pen.Whole()) : pen.Whole(), color);
}
