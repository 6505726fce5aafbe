#pragma once

#include "engine/objects/Component.h"
#include "engine/view/Sight.h"

/// What a canvas is to the world: the top of objects that lie flat on the screen, and that no camera shows.
class Overlay {
public:
    virtual ~Overlay() = default;
    virtual Sight Sees() const = 0;

    /// The nearest; empty for an object of the world.
    static Ref<Overlay> Above(const GameObject& object) {
        return object.IsOnCanvas() ? object.GetComponentInParent<Overlay>(Search::AlsoInactive) : nullptr;
    }
};

/// That of the canvas above, else that of the first camera with the object's layer. None when nobody sees it.
std::optional<Sight> SightOf(const GameObject& object);
