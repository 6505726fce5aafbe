/*
 * Copies trees of objects and ends them in stages. A copy first builds all twins and notes them in
 * pairs, then copies the fields, so that references within the original can be turned to the
 * twins; it stays asleep until Wake. An end marks the whole tree as dying, calls the hooks, ends
 * the lives behind the Refs and moves ownership into the shared ending lists, where the memory
 * waits for FreeEnded. Destroy only notes a Ref there, which EndDoomed later passes to DestroyNow.
 */
#include "engine/objects/ObjectTree.h"

#include <algorithm>

#include "engine/base/CopyValue.h"

namespace {

struct Ending {
    std::vector<Ref<GameObject>> doomedObjects;
    std::vector<Ref<Component>> doomedComponents;
    std::vector<std::unique_ptr<GameObject>> endedObjects;
    std::vector<std::unique_ptr<Component>> endedComponents;
};

[[clang::no_destroy]] constinit Ending ending;

/// The originals and their twins during one copy, found by the place of the original's life.
class Twins {
public:
    struct Pair {
        const Tracked* original;
        Tracked* twin;
        bool isComponent;
    };

    void Add(const Tracked& original, Tracked& twin, bool isComponent) {
        const uint32_t place = original.PresentLife().place;
        if (place >= _indexByPlace.size()) _indexByPlace.resize(2 * place);
        _indexByPlace[place] = uint32_t(pairs.size());
        pairs.emplace_back(&original, &twin, isComponent);
    }

    /// A reference into the original takes the twin's life and keeps its offset, which may lead to an interface.
    detail::AnyRef Relink(detail::AnyRef ref) const {
        const uint32_t index = ref.life.place < _indexByPlace.size() ? _indexByPlace[ref.life.place] : UINT32_MAX;
        // An entry may be 0 from the resize or left from an earlier copy, so only an equal life
        // proves that the pair is the right one. References that lead out of the original stay as
        // they are.
        if (index >= pairs.size() || pairs[index].original->PresentLife() != ref.life) return ref;
        const Pair& pair = pairs[index];
        // Both sides have the same class, so a target 48 bytes into the original lies 48 bytes
        // into the twin.
        const ptrdiff_t offset =
            static_cast<std::byte*>(ref.target) - reinterpret_cast<const std::byte*>(pair.original);
        return {reinterpret_cast<std::byte*>(pair.twin) + offset, pair.twin->PresentLife()};
    }

    std::vector<Pair> pairs;

private:
    std::vector<uint32_t> _indexByPlace;  // never cleared: an entry counts if its pair confirms it
};

[[clang::no_destroy]] constinit Twins twins;

/// Destructors and hooks may add to the list that is being emptied.
template <class T, class F> void Drain(std::vector<T>& list, F take) {
    // The size is asked anew each turn, and the item is moved out first, because an addition may
    // move the list's memory.
    for (size_t i = 0; i < list.size(); ++i) take(T(std::move(list[i])));
    list.clear();
}

}  // namespace

GameObject& ObjectTree::Top() {
    static GameObject& top = []() -> GameObject& {
        auto* made = new GameObject("");
        made->_isActiveInHierarchy = true;
        return *made;
    }();
    return top;
}

GameObject& ObjectTree::Shelf() {
    static GameObject& shelf = *new GameObject("");
    return shelf;
}

std::unique_ptr<GameObject> ObjectTree::MakeTwins(const GameObject& original) {
    std::unique_ptr<GameObject> twin(new GameObject(original.name));
    if (!original.tag.empty()) twin->tag = original.tag;
    twin->layer = original.layer;
    twin->isPlacedByHand = original.isPlacedByHand;
    twin->_isActive = original._isActive;
    twin->_local = original._local;
    twin->_layout = original._layout;
    twins.Add(original, *twin, false);

    twin->_components.reserve(original._components.size());
    for (const auto& component : original._components) {
        // AddComponent would settle the component at once; here its enabled flag and its fields
        // must come first.
        Component& copy = twin->AttachComponent(component->Class());
        copy._isEnabled = component->_isEnabled;
        twins.Add(*component, copy, true);
        copy._givenFields = component->_givenFields;
    }
    twin->_children.reserve(original._children.size());
    for (const auto& child : original._children) twin->Adopt(MakeTwins(*child));
    return twin;
}

GameObject& ObjectTree::Copy(const GameObject& original, GameObject& parent) {
    twins.pairs.clear();
    std::unique_ptr<GameObject> copy = MakeTwins(original);
    // Fields wait until every twin exists, as a component may refer to one that comes later in the
    // tree.
    for (const auto& [from, to, isComponent] : twins.pairs) {
        if (!isComponent) continue;
        auto* twin = static_cast<Component*>(to);
        CopyFields(twin->Class().Fields(), twin, static_cast<const Component*>(from),
                   [](detail::AnyRef ref) { return twins.Relink(ref); });
    }
    copy->_isAsleep = true;
    // Under a dying parent the copy must not wake, and its components join the stack. If TellEnd
    // is still in its first round, the second reads the stack's size anew and reaches them too.
    if (parent._isDying) MarkDying(*copy, detail::ConcernedComponents().Stack());
    return parent.Adopt(std::move(copy));
}

void ObjectTree::MarkDying(GameObject& object, std::vector<Component*>& components) {
    object._isDying = true;
    object._isActiveInHierarchy = false;
    for (const auto& component : object._components) {
        component->_isDying = true;
        components.push_back(component.get());
    }
    for (const auto& child : object._children) MarkDying(*child, components);
}

void ObjectTree::EndLives(GameObject& object) {
    object.EndLife();
    for (const auto& component : object._components) component->EndLife();
    for (const auto& child : object._children) EndLives(*child);
}

void ObjectTree::TellEnd(GameObject& object) {
    const detail::ConcernedComponents concerned;
    MarkDying(object, concerned.Stack());
    // Hooks cannot free a noted component, since both End functions return at once for what is
    // marked as dying.
    concerned.ForEach([](Component& component) { component.Settle(); });
    concerned.ForEach([](Component& component) { component.TellDestroyed(); });
}

void ObjectTree::End(GameObject& object) {
    if (object._isDying) return;
    TellEnd(object);
    // Lives end only after all hooks have run, so these can still reach each other through Refs.
    EndLives(object);
    ending.endedObjects.push_back(object.LeaveParent());
}

void ObjectTree::End(Component& component) {
    if (std::exchange(component._isDying, true)) return;
    component.Settle();
    component.TellDestroyed();
    component.EndLife();
    auto& siblings = component._object->_components;
    const auto owner = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
    ending.endedComponents.push_back(std::move(*owner));
    siblings.erase(owner);
    // The component still exists, owned by endedComponents, but the search for a canvas no longer
    // meets it among its siblings.
    if (component.Class().IsCanvas()) component._object->FindOwnCanvas();
}

void ObjectTree::EndDoomed() {
    // Ending an object may doom components after their list was emptied, hence the outer loop.
    // What was named twice has an empty Ref at its second turn, which DestroyNow passes over.
    while (!ending.doomedComponents.empty() || !ending.doomedObjects.empty()) {
        Drain(ending.doomedComponents, [](Ref<Component> component) { DestroyNow(component); });
        Drain(ending.doomedObjects, [](Ref<GameObject> object) { DestroyNow(object); });
    }
}

void ObjectTree::FreeEnded() {
    Drain(ending.endedComponents, [](std::unique_ptr<Component>) {});
    Drain(ending.endedObjects, [](std::unique_ptr<GameObject>) {});
}

void ObjectTree::EndAll() {
    GameObject& top = Top();
    TellEnd(top);
    while (!top._children.empty()) {
        // Takes all children out in one go; what destructors add to Top meanwhile is left for the
        // next round.
        for (auto& object : std::exchange(top._children, {})) {
            EndLives(*object);
            ending.endedObjects.push_back(std::move(object));
        }
        FreeEnded();
    }
    while (!Shelf()._children.empty()) End(*Shelf()._children.back());
    FreeEnded();
    ending = {};
    // Top itself is kept, so its flags are set back; otherwise Copy would mark each new copy
    // directly below it as dying.
    top._isDying = false;
    top._isActiveInHierarchy = true;
}

Ref<GameObject> Instantiate(Ref<GameObject> original, Ref<GameObject> parent) {
    GameObject& copy = ObjectTree::Copy(*original, parent ? *parent : ObjectTree::Top());
    copy.Wake();
    return copy;
}

Ref<GameObject> Instantiate(Ref<GameObject> original, Vector3 position, Quaternion rotation, Ref<GameObject> parent) {
    GameObject& copy = ObjectTree::Copy(*original, parent ? *parent : ObjectTree::Top());
    // The copy already has its parent here, so the setters can turn the world's values into local
    // ones.
    copy.SetPosition(position);
    copy.SetRotation(rotation);
    copy.Wake();
    return copy;
}

void Destroy(Ref<GameObject> object) { ending.doomedObjects.push_back(object); }

void Destroy(Ref<Component> component) { ending.doomedComponents.push_back(component); }

void DestroyNow(Ref<GameObject> object) {
    if (object) ObjectTree::End(*object);
}

void DestroyNow(Ref<Component> component) {
    if (component) ObjectTree::End(*component);
}
