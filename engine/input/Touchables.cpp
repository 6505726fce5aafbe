#include "engine/input/Touchables.h"

#include "engine/draw/Draw.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace {

struct Touchable {
    Ref<GameObject> object;
    Rect visible;  // as touches count
    bool isTurned;

    /// What was hidden since it was drawn is out of the way at once.
    bool IsThere() const { return object && object->IsActiveInHierarchy(); }

    bool IsAt(Vector2 place) const {
        if (!visible.Contains(place) || !IsThere()) return false;
        const Ref<TouchSieve> sieve = object->GetComponent<TouchSieve>();
        if (!isTurned && !sieve) return true;
        const Vector2 size = object->Size(), inside = PlaceWithin(Screen::ToUnits(place));
        if (isTurned && !Rect{0, 0, size.x, size.y}.Contains(inside)) return false;
        return !sieve || !sieve->LetsThrough({inside.x, size.y - inside.y});
    }

    /// From the left lower corner of its rectangle.
    Vector2 PlaceWithin(Vector2 units) const {
        const Vector2 local = object->ToLocal({units.x, units.y, object->Position().z}).XY();
        return local + object->Size() * object->GetLayout().pivot;
    }
};

[[clang::no_destroy]] constinit std::vector<Touchable> touchables;

}  // namespace

void detail::Touchables::Clear() { touchables.clear(); }

void detail::Touchables::Note(GameObject& object, Rect visible, bool isTurned) {
    visible.y = Draw::ScreenSize().y - visible.y - visible.height;
    touchables.push_back({object, visible, isTurned});
}

std::vector<Ref<GameObject>> Input::Under(Vector2 place) {
    std::vector<Ref<GameObject>> met;
    for (auto one = touchables.rbegin(); one != touchables.rend(); ++one) {
        if (one->IsAt(place)) met.push_back(one->object);
    }
    return met;
}

Ref<GameObject> Input::FrontAt(Vector2 place) {
    for (auto one = touchables.rbegin(); one != touchables.rend(); ++one) {
        if (one->IsAt(place)) return one->object;
    }
    return nullptr;
}

std::vector<Ref<GameObject>> Input::AllTouchable() {
    std::vector<Ref<GameObject>> found;
    for (const Touchable& one : touchables) {
        if (one.IsThere()) found.push_back(one.object);
    }
    return found;
}

Rect Input::TouchablePartOf(const GameObject& object) {
    for (const Touchable& one : touchables) {
        if (one.object.Get() == &object && one.IsThere()) return one.visible;
    }
    return {};
}
