#include "engine/view/Follow.h"

#include "engine/math/VectorMath.h"
#include "engine/view/Overlay.h"

COMPONENT(Follow, 1000);  // when targets and cameras have moved

std::optional<Vector2> Follow::PlaceOver(const GameObject& follower, const GameObject& target, Vector3 place) {
    const Ref<Overlay> canvas = Overlay::Above(follower);
    return canvas ? PlaceOver(*canvas, target, place) : std::nullopt;
}

std::optional<Vector2> Follow::PlaceOver(const Overlay& canvas, const GameObject& target, Vector3 place) {
    constexpr Vector2 kOutOfSight{-10'000, -10'000};
    const std::optional<Sight> sight = SightOf(target);
    if (!sight) return std::nullopt;
    const bool isAhead = sight->ZoomAt(sight->DistanceOf(place)) > 0;
    return isAhead ? canvas.Sees().FromPixel(sight->ToPixel(place), 0).XY() : kOutOfSight;
}

void Follow::OnLateFrame() {
    if (!target) return;
    if (const auto place = PlaceOver(Object(), *target, target->Position() + away))
        Object().SetPosition(WithZ(*place + shift, 0));
}
