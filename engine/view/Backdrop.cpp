#include "engine/view/Backdrop.h"

#include "engine/draw/Draw.h"
#include "engine/math/Scalars.h"
#include "engine/values/Numbers.h"

COMPONENT(Backdrop);

void Backdrop::OnDisable() { Draw::Free(_mirror); }

void Backdrop::OnDraw(Vector2, float, Rgba tint) {
    const Sight sight = Seen();
    const Picture made = Draw::Load(picture, 0, RoundToInt(sight.area.height));
    if (!made) return;

    // Unscrolled, the middle of an unmirrored copy is that of the view.
    const float width = made.Size().x, end = sight.area.x + sight.area.width;
    const float scrolled = std::round(ScrolledPixels(sight) + (width - sight.area.width) / 2);
    bool isMirrored = false;
    for (float x = sight.area.x - Repeat(scrolled, 2 * width); x < end; x += width, isMirrored = !isMirrored) {
        if (x + width <= sight.area.x) continue;
        Draw::Copy(isMirrored ? MirrorOf(made) : made, {x, sight.area.y, width, sight.area.height}, tint);
    }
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
