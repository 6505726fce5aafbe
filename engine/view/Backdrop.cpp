#include "engine/view/Backdrop.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/math/Scalars.h"
#include "engine/values/Numbers.h"

COMPONENT(Backdrop);

void Backdrop::OnDisable() { Draw::Free(_mirror); }

void Backdrop::OnDraw(Vector2, float, Rgba tint) {
    const Sight sight = Seen();
    const Rect band = Band(sight);
    const bool isAsHighAsView = band.height == sight.area.height;
    const Picture made = Draw::Load(picture, 0, RoundToInt(isAsHighAsView ? band.height : SizeStep(band.height)));
    if (!made) return;

    // Unscrolled, the middle of an unmirrored copy is that of the view.
    const float width = std::round(made.Size().x * band.height / made.Size().y), end = band.x + band.width;
    const float scrolled = std::round(ScrolledPixels(sight) + (width - band.width) / 2);
    bool isMirrored = false;
    for (float x = band.x - Repeat(scrolled, 2 * width); x < end; x += width, isMirrored = !isMirrored) {
        if (x + width <= band.x) continue;
        Draw::Copy(isMirrored ? MirrorOf(made) : made, {x, band.y, width, band.height}, tint);
    }
}

/// Of the view, as far as it reaches from bottom to top.
Rect Backdrop::Band(const Sight& sight) const {
    const Vector3 position = Object().Position();
    const float wanted = height * sight.ZoomAt(sight.DistanceOf(position)), spare = wanted - sight.area.height;
    Rect band = sight.area;
    if (spare < 1) return band;
    band.height = wanted;
    band.y = std::clamp(sight.ToPixel(position).y - wanted / 2, band.y - spare, band.y);
    return band;
}

float Backdrop::ScrolledPixels(const Sight& sight) const {
    const Vector3 position = Object().Position();
    const float metres = Dot(sight.eye - position, sight.right) * depth + way;
    const float zoom = sight.ZoomAt(sight.DistanceOf(position));
    if (zoom > 0) return metres * zoom;
    return metres / sight.unit * sight.area.height / Draw::NaturalSize(picture).y;  // its object is behind the eye
}

// A picture of its own, since copying is much quicker than mirroring in each frame.
Picture Backdrop::MirrorOf(const Picture& original) {
    if (_mirror && _original == original) return _mirror;
    Draw::Free(_mirror);
    _original = original;
    const Vector2 size = original.Size();
    _mirror = Draw::Paint(original.width, original.height,
                          [&] { Draw::Quad(original, {{size.x, 0}, {0, 0}, {0, size.y}, size}); });
    return _mirror;
}
