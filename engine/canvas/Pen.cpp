/*
 * Turns calls in a widget's units into draw commands in pixels, by a Frame that holds a corner and
 * the way of one unit to the right and down. The constructor sorts the frame into a pose, by which
 * the drawing chooses: resting pictures are copied onto whole pixels, stretched ones into an
 * upright rectangle, turned ones onto four corners. Pictures and texts are requested for the
 * resting size in every pose. While Sightings are gathered, Art and Text also note what the
 * inspected component uses.
 */
#include "engine/canvas/Pen.h"

#include <algorithm>

#include "engine/canvas/JoinedName.h"
#include "engine/canvas/Sightings.h"
#include "engine/draw/Display.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Text.h"

namespace {

constexpr float kLargestPicture = 8192;  // pixels

bool IsNear(float one, float other) { return std::abs(one - other) < 1e-4f; }

}  // namespace

Pen::Clipping::Clipping(Rect pixels) { Draw::Clip(pixels); }
Pen::Clipping::~Clipping() { Draw::Unclip(); }

Pen::Pen(Vector2 rectangleSize, const Frame& frame, float pixelsPerUnit, float alpha)
    : size(rectangleSize), _frame(frame), _pixelsPerUnit(pixelsPerUnit), _alpha(alpha) {
    // At 2 pixels per unit, right 2, 0 with down 0, 2 rests, and 3, 0 with 0, 3 is stretched. A
    // right of -2, 0 counts as turned, since an upright rectangle can't express mirroring.
    const bool isUpright = IsNear(frame.right.y, 0) && IsNear(frame.down.x, 0) && frame.right.x > 0 && frame.down.y > 0;
    const bool rests = IsNear(frame.right.x, pixelsPerUnit) && IsNear(frame.down.y, pixelsPerUnit);
    _pose = !isUpright ? Pose::Turned : rests ? Pose::Resting : Pose::Stretched;
}

void Pen::Surface(std::string_view name, Rect place, Color color) const {
    if (name.empty() || place.IsEmpty()) return;
    const Picture picture = Surfaces::Load(name, Pixels(place.width), Pixels(place.height), _pixelsPerUnit);
    Put(picture, place.Corner(), {0, 0, float(picture.width), float(picture.height)}, Tint(color));
}

void Pen::Bar(std::string_view name, Rect place, Color color) const {
    if (name.empty() || place.IsEmpty()) return;
    for (const PlacedPicture& part : Surfaces::Bar(name, Pixels(place.width), Pixels(place.height), _pixelsPerUnit)) {
        Put(part.picture, place.Corner(), part.place, Tint(color));
    }
}

void Pen::Icon(std::string_view name, Rect place, Color color) const {
    // An empty name stays empty, so that Art returns at once instead of looking for "icon/".
    const bool isWholeName = name.empty() || name.find('/') != name.npos;
    Art(JoinedName(isWholeName ? "" : "icon/", name), place, color);
}

void Pen::Art(std::string_view name, Rect place, Color color, bool keepsForm) const {
    if (name.empty() || place.IsEmpty()) return;
    if (keepsForm) place = Fitted(Draw::NaturalSize(name), place);
    // The last sight belongs to the component that is drawing now; without one there is nothing to
    // tie the name to.
    if (detail::Sightings* seen = detail::Sightings::present; seen && !seen->sights.empty() && !Draw::Has(name))
        seen->missingPictures.emplace_back(seen->sights.size() - 1, name);
    const Picture picture = Draw::Load(name, Pixels(place.width), Pixels(place.height));
    Put(picture, place.Corner(), {0, 0, float(picture.width), float(picture.height)}, Tint(color));
}

void Pen::Copy(const Picture& picture, Rect place, Color color) const {
    if (!place.IsEmpty()) Stretch(picture, place, Tint(color));
}

void Pen::Fill(Rect place, Color color) const {
    if (place.IsEmpty()) return;
    if (_pose != Pose::Turned) return Draw::Fill(OnScreen(place), Tint(color));
    const Vector2 corner = PixelOf(place.Corner()), right = _frame.right * place.width,
                  down = _frame.down * place.height;
    Draw::Fill({corner, corner + right, corner + right + down, corner + down}, Tint(color));
}

void Pen::Text(std::string_view text, const TextStyle& style, Rect place, Align align, Fit fit, Color color) const {
    if (text.empty()) return;
    const PlacedPicture set = ::Text::Set(text, style, place.Size(), align, fit, _pixelsPerUnit);
    if (detail::Sightings* seen = detail::Sightings::present; seen && !seen->sights.empty()) {
        // The set text is placed in pixels, while OnScreen wants units: ink 60 pixels wide at 2
        // pixels per unit is 30 units.
        const Vector2 corner = place.Corner() + set.place.Corner() / _pixelsPerUnit,
                      ink = set.place.Size() / _pixelsPerUnit;
        // Noted before Put, so the count tells how many commands precede the text.
        seen->words.push_back({seen->sights.size() - 1, std::string(text), style, place.Size(), ink, fit,
                               OnScreen({corner.x, corner.y, ink.x, ink.y}), detail::CommandsOfFrame().size()});
    }
    Put(set.picture, place.Corner(), set.place, Tint(color));
}

Pen::Clipping Pen::Clip(Rect place) const { return Clipping(OnScreen(place)); }

Pen Pen::Scaled(float factor) const {
    // The corner moves by half the difference, which keeps the middle in place: a width of 100 at
    // factor 0.8 starts 10 units further in, at 1.2 10 units further out.
    const Frame frame{PixelOf(size * ((1 - factor) / 2)), _frame.right * factor, _frame.down * factor};
    // Built anew rather than copied, because the scale can change the pose; the flag must
    // therefore be carried over by hand.
    Pen scaled(size, frame, _pixelsPerUnit, _alpha);
    scaled.isInteractable = isInteractable;
    return scaled;
}

Pen Pen::Moved(Vector2 way) const {
    Pen moved = *this;
    // The way is in this pen's own units and axes. Right and down stay the same, so the pose
    // remains valid.
    moved._frame.corner = PixelOf(way);
    return moved;
}

Pen Pen::Faded(float share) const {
    Pen faded = *this;
    faded._alpha *= share;
    return faded;
}

Rect Pen::OnScreen(Rect place) const {
    const Vector2 corner = PixelOf(place.Corner()), right = _frame.right * place.width,
                  down = _frame.down * place.height;
    // Only negative parts move the corner: from 100, 50 with right -20, 0 and down 0, 10 the
    // result starts at 80, 50 and is 20 by 10.
    return {corner.x + std::min(right.x, 0.f) + std::min(down.x, 0.f),
            corner.y + std::min(right.y, 0.f) + std::min(down.y, 0.f), std::abs(right.x) + std::abs(down.x),
            std::abs(right.y) + std::abs(down.y)};
}

Rect Pen::Fitted(Vector2 form, Rect place) {
    // Negated so that a NaN, like a zero size, keeps the whole place instead of dividing by it.
    if (!(form.x > 0 && form.y > 0)) return place;
    // A form of 100 by 50 in a place of 60 by 60 takes the factor 0.6 and becomes 60 by 30.
    const Vector2 fitted = form * std::min(place.width / form.x, place.height / form.y);
    const Vector2 corner = place.Center() - fitted / 2;
    return {corner.x, corner.y, fitted.x, fitted.y};
}

int32_t Pen::Pixels(float units) const {
    // Rounds to the nearest pixel, but to no less than 1: at 2 pixels per unit 10.3 units give 21,
    // and 0.1 gives 1. Clamping before the cast keeps huge values within the integer's range.
    return int32_t(std::clamp(units * _pixelsPerUnit + 0.5f, 1.f, kLargestPicture));
}

Rgba Pen::Tint(Color color) const {
    color.a *= _alpha;
    return Rgba::Of(color);
}

// A resting picture lies on whole pixels, so that it stays sharp wherever its object stands.
void Pen::Put(const Picture& picture, Vector2 corner, Rect part, Rgba tint) const {
    if (_pose == Pose::Resting) {
        // The shared corner is rounded, not each part, so the pieces of a bar shift together and
        // keep their distances.
        const Vector2 pixel = PixelOf(corner);
        part.x += std::floor(pixel.x + 0.5f);
        part.y += std::floor(pixel.y + 0.5f);
        return Draw::Copy(picture, part, tint);
    }
    // Back from resting pixels to units, so that Stretch can apply the frame's scale and turn.
    const Vector2 from = corner + part.Corner() / _pixelsPerUnit, extent = part.Size() / _pixelsPerUnit;
    Stretch(picture, {from.x, from.y, extent.x, extent.y}, tint);
}

void Pen::Stretch(const Picture& picture, Rect place, Rgba tint) const {
    if (_pose != Pose::Turned) return Draw::Copy(picture, OnScreen(place), tint);
    const Vector2 corner = PixelOf(place.Corner()), right = _frame.right * place.width,
                  down = _frame.down * place.height;
    Draw::Quad(picture, {corner, corner + right, corner + right + down, corner + down}, tint);
}
