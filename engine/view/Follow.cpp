#include "engine/view/Follow.h"

#include "engine/math/VectorMath.h"
#include "engine/view/Overlay.h"

COMPONENT(Follow, 1000);  // when targets and cameras have moved

void Follow::OnLateFrame() {
    constexpr Vector2 kOutOfSight{-10'000, -10'000};
    const Ref<Overlay> canvas = Overlay::Above(Object());
    const std::optional<Sight> sight = target ? SightOf(*target) : std::nullopt;
    if (!canvas || !sight) return;

    const Vector3 place = target->Position() + away;
    const bool isAhead = sight->ZoomAt(sight->DistanceOf(place)) > 0;
    const Vector2 onCanvas = isAhead ? canvas->Sees().FromPixel(sight->ToPixel(place), 0).XY() + shift : kOutOfSight;
    Object().SetPosition(WithZ(onCanvas, 0));
}
