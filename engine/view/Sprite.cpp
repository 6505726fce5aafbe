#include "engine/view/Sprite.h"

#include "engine/draw/Draw.h"
#include "engine/math/Scalars.h"

COMPONENT(Sprite);

namespace {

/// Radians, clockwise, of at most a quarter turn: what goes beyond is shown by mirroring.
float LeanOf(const GameObject& object, const Sight& sight) {
    const Vector3 top = object.Rotation() * Vector3::kUp;
    const float aside = Dot(top, sight.right);
    return std::abs(aside) > 1e-3f ? std::atan(aside / Dot(top, sight.up)) : 0;
}

}  // namespace

void Sprite::OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) {
    const float pixels = height * std::abs(pixelsPerUnit), side = pixelsPerUnit < 0 ? -1 : 1;
    if (!(pixels > 0) || picture.empty()) return;
    const Picture made = LoadWindow(picture, pixels);
    if (!made) return;
    const float angle = ToRadians(turn) * side + LeanOf(Object(), Seen());
    const Vector2 along = Vector2{std::cos(angle), std::sin(angle)} * pixels;
    const Vector2 right = along * (side * made.Size().x / made.Size().y), down{-along.y, along.x};
    const Vector2 corner = origin - right * foot.x - down * (1 - foot.y);
    Draw::Quad(made, {corner, corner + right, corner + right + down, corner + down}, tint);
}
