#include "engine/view/Follow.h"

#include "engine/math/VectorMath.h"
#include "engine/view/Overlay.h"

COMPONENT(Follow, 1000);  // when targets and cameras have moved

std::optional<Vector2> Follow::PlaceOver(const GameObject& follower, const GameObject& target, Vector3 place) {
    const Ref<Overlay> canvas = Overlay::Above(follower);
    return canvas ? PlaceOver(*canvas, target, place) : std::nullopt;
}

std::optional<Vector2> Follow::PlaceOver(const Overlay& canvas, const GameObject& target, Vector3 place) {
    const std::optional<Sight> sight = SightOf(target);
    return sight ? std::optional(PlaceOver(canvas.Sees(), *sight, place)) : std::nullopt;
}

Vector2 Follow::PlaceOver(const Sight& canvas, const Sight& world, Vector3 place) {
    constexpr Vector2 kOutOfSight{-10'000, -10'000};
    const bool isAhead = world.ZoomAt(world.DistanceOf(place)) > 0;
    return isAhead ? canvas.FromPixel(world.ToPixel(place), 0).XY() : kOutOfSight;
}

void Follow::OnLateFrame() {
    if (!target) return;
    if (const auto place = PlaceOver(Object(), *target, target->Position() + away))
        Object().SetPosition(WithZ(*place + shift, 0));
}
