/*
 * Carries pointer places into a widget's own rectangle, and settles where children are clipped and
 * where and whether a control reacts.
 */
#include "engine/canvas/Widget.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"

COMPONENT(Widget);
COMPONENT(TouchArea);
COMPONENT(Mask);
COMPONENT(Control);

namespace {

constexpr float kLeastTouch = 48;

}  // namespace

Vector2 Widget::PlaceOf(const Pointer& pointer) const {
    const GameObject& object = Object();
    // Local places count from the pivot, so size times pivot moves the origin to the lower left
    // corner. At 100 x 40 with a centred pivot, local (10, 5) becomes (60, 25), and with y down
    // (60, 15).
    const Vector2 fromBottom = object.ToLocal({pointer.place.x, pointer.place.y, object.Position().z}).XY() +
                               object.Size() * object.GetLayout().pivot;
    return {fromBottom.x, object.Size().y - fromBottom.y};
}

std::optional<Rect> Mask::ClipOfChildren() const { return Rect{0, 0, Object().Size().x, Object().Size().y}; }

std::optional<Rect> Control::TouchedPart() const {
    const Vector2 size = Object().Size(),
                  more{std::max(kLeastTouch - size.x, 0.f), std::max(kLeastTouch - size.y, 0.f)};
    // A size of 30 x 60 gives {-9, 0, 48, 60}; an empty one isn't widened.
    if (more == Vector2{} || !(size.x > 0 && size.y > 0)) return std::nullopt;
    return Rect{-more.x / 2, -more.y / 2, size.x + more.x, size.y + more.y};
}

bool Control::IsInteractable() const {
    // Begins at the object itself; a disabled group forbids nothing.
    for (Ref<GameObject> object = Object(); object; object = object->Parent()) {
        for (const auto& component : object->OwnedComponents()) {
            const CanvasGroup* group = component->As<CanvasGroup>();
            if (group && group->IsEnabled() && !group->interactable) return false;
        }
    }
    return interactable;
}
