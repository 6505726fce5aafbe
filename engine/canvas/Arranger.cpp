/*
 * Runs the arrangers of an object tree, those above before those below, and converts between
 * layouts and rectangles that count downwards from the parent's upper left corner. ArrangeBelow
 * walks the tree; ArrangeFor decides whether one arranger is due and remembers the state it left
 * behind.
 */
#include "engine/canvas/Arranger.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/LayoutAt.h"

// By index, since arrangers make and destroy objects.
bool Arranger::ArrangeBelow(GameObject& object, bool onlyDue) {
    bool hasArranged = false;
    for (size_t i = 0; i < object.OwnedComponents().size(); ++i) {
        Component& component = *object.OwnedComponents()[i];
        Arranger* arranger = component.As<Arranger>();
        if (arranger && component.IsEnabled()) hasArranged |= arranger->ArrangeFor(component, onlyDue);
    }
    for (size_t i = 0; i < object.OwnedChildren().size(); ++i) {
        GameObject& child = *object.OwnedChildren()[i];
        if (child.HasHeldArranger() && child.IsActive()) hasArranged |= ArrangeBelow(child, onlyDue);
    }
    return hasArranged;
}

bool Arranger::ArrangeFor(Component& self, bool onlyIfDue) {
    const GameObject& object = self.Object();
    // An Arrange that calls ArrangeNow on its own object comes back here, and must not start
    // again.
    if (_isAtWork) return false;
    try {
        if (onlyIfDue && _revision == object.Revision() && _size == object.Size() && !HasChanged()) return false;
        _isAtWork = true;
        Arrange();
    } catch (...) {
        Log::Caught(self.Class().Name(), "Arrange");
    }
    _isAtWork = false;
    // Read after the work, so that the arranger's own changes don't make it due again. This also
    // follows an exception, so a failing arranger isn't retried until something changes.
    _revision = object.Revision();
    _size = object.Size();
    return true;
}

void ArrangeNow(GameObject& object) { Arranger::ArrangeBelow(object, false); }

Rect PlaceInParent(const GameObject& object) {
    const Layout& layout = object.GetLayout();
    const Vector2 room = object.Parent() ? object.Parent()->Size() : Vector2{}, size = object.Size();
    // Layouts count upwards, the result downwards. In a parent 80 high, an object 10 high whose
    // lower edge is at 15 gets y = 80 - 15 - 10 = 55.
    const Vector2 corner = room * layout.anchors.Corner() + layout.offset - layout.size * layout.pivot;
    return {corner.x, room.y - corner.y - size.y, size.x, size.y};
}

Rect ScreenInParent(const GameObject& object) {
    Rect screen{0, 0, Screen::Size().x, Screen::Size().y};
    for (Ref<GameObject> above = object.Parent(); above && above->Parent(); above = above->Parent()) {
        if (above->GetComponent<Canvas>() && !above->Parent()->GetComponentInParent<Canvas>(Search::AlsoInactive))
            break;
        const Rect place = PlaceInParent(*above);
        // If the parent lies at (30, 40) in its own parent, the screen begins at (-30, -40) as
        // seen from within it.
        screen.x -= place.x, screen.y -= place.y;
    }
    return screen;
}

void SetPlaceInParent(GameObject& object, Rect place) { object.SetLayout(LayoutAt(place, object.GetLayout().pivot)); }
