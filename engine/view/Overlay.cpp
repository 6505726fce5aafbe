#include "engine/view/Overlay.h"

#include "engine/view/Camera.h"

std::optional<Sight> SightOf(const GameObject& object) {
    if (const Ref<Overlay> overlay = Overlay::Above(object)) return overlay->Sees();
    if (const Ref<Camera> camera = Camera::Showing(object.layer)) return camera->Sees();
    return std::nullopt;
}
