/*
 * Builds, changes and searches the tree of objects, in which each parent owns its children. A
 * change of activity or parent first brings the flags of the whole subtree up to date and only
 * then lets components call their hooks, so that these see a finished tree. Such changes also
 * count up revisions from the parent concerned towards the root. Objects created or moved without
 * a parent go below ObjectTree::Top().
 */
#include "engine/objects/GameObject.h"

#include <algorithm>
#include <cstring>

#include "engine/objects/Hooks.h"
#include "engine/objects/ObjectTree.h"

namespace {

// Counted up before use, so the first object gets 1.
int32_t lastId = 0;

bool IsSearched(const GameObject& object, Search search) { return search == Search::AlsoInactive || object.IsActive(); }

/// What std::rotate does, but by bytes: owner by owner it takes ten times as long among hundreds of siblings.
void MoveWithin(std::vector<std::unique_ptr<GameObject>>& siblings, int32_t from, int32_t to) {
    std::unique_ptr<GameObject>* all = siblings.data();
    // Released, because the bytes at `from` are overwritten without a destructor. Take A B C D,
    // from 0 to 2: B and C slide down, slot 2 still holds a second copy of C's pointer, and A is
    // written over it, which gives B C A D.
    GameObject* moved = all[from].release();
    if (from < to) std::memmove(static_cast<void*>(all + from), all + from + 1, size_t(to - from) * sizeof *all);
    if (from > to) std::memmove(static_cast<void*>(all + to + 1), all + to, size_t(from - to) * sizeof *all);
    // Constructed, not assigned: an assignment would delete the object whose leftover pointer lies
    // in this slot.
    std::construct_at(all + to, moved);
}

}  // namespace

GameObject::GameObject(std::string objectName) : name(std::move(objectName)), _id(++lastId) {}

GameObject::~GameObject() = default;

Ref<GameObject> GameObject::Create(std::string name, Ref<GameObject> parent) {
    GameObject& above = parent ? *parent : ObjectTree::Top();
    GameObject& object = above.Adopt(std::unique_ptr<GameObject>(new GameObject(std::move(name))));
    // Copied without a Settle, as a new object has neither components nor children to tell.
    object._isActiveInHierarchy = above._isActiveInHierarchy;
    return object;
}

Ref<GameObject> GameObject::CreateAsleep(std::string name, Ref<GameObject> parent) {
    const Ref<GameObject> object = Create(std::move(name), parent);
    object->_isAsleep = true;
    // With this flag down, components added from now on do not run. `_isAsleep` keeps it down
    // until Wake, even if a parent becomes active meanwhile.
    object->_isActiveInHierarchy = false;
    return object;
}

void GameObject::Wake() {
    _isAsleep = false;
    SettleActivity();
}

std::string GameObject::Path() const { return Parent() ? _parent->Path() + '/' + name : name; }

void GameObject::SetActive(bool active) {
    // A dying object keeps the new flag but tells nobody.
    if (std::exchange(_isActive, active) == active || _isDying) return;
    _parent->Revise();
    SettleActivity();
}

void GameObject::SettleActivity() {
    const detail::ConcernedComponents concerned;
    // Gathered first and told afterwards, because a hook may add, move or switch objects, which
    // would upset a walk through the children.
    UpdateActivityFlags(concerned.Stack());
    concerned.ForEach([](Component& component) { component.Settle(); });
}

void GameObject::UpdateActivityFlags(std::vector<Component*>& concerned) {
    const bool isActive = _isActive && !_isAsleep && !_isDying && _parent->_isActiveInHierarchy;
    // An unchanged flag ends the walk, since what lies below depends on the objects above only
    // through it.
    if (std::exchange(_isActiveInHierarchy, isActive) == isActive) return;
    if (isActive) ++_showing;
    for (const auto& component : _components) concerned.push_back(component.get());
    for (const auto& child : _children) child->UpdateActivityFlags(concerned);
}

GameObject& GameObject::Adopt(std::unique_ptr<GameObject> child) {
    child->_parent = this;
    // What joins a dying object counts as dying too, and so can't be moved out again by SetParent.
    child->_isDying = _isDying;
    if (child->_hasHeldArranger) NoteArranger();
    Revise();
    return *_children.emplace_back(std::move(child));
}

std::unique_ptr<GameObject> GameObject::LeaveParent() {
    // Going to the end first makes the removal a plain pop_back and keeps the others in order.
    // SiblingIndex needs `_parent`, so that is cleared last.
    MoveWithin(_parent->_children, SiblingIndex(), _parent->ChildCount() - 1);
    std::unique_ptr<GameObject> self = std::move(_parent->_children.back());
    _parent->_children.pop_back();
    std::exchange(_parent, nullptr)->Revise();
    return self;
}

void GameObject::SetParent(Ref<GameObject> parent, bool keepWorldPlace) {
    GameObject& above = parent ? *parent : ObjectTree::Top();
    if (&above == _parent || _isDying || above._isDying) return;
    // Otherwise the object would end up owning itself through its descendants, cut off from the
    // tree.
    if (above.IsWithin(*this)) throw std::invalid_argument(name + " can't lie below itself");

    // Must be read while the old parent still applies. Without `keepWorldPlace` the place relative
    // to the parent stays the same instead.
    const Place before = keepWorldPlace ? InWorld() : Place();
    above.Adopt(LeaveParent());
    MarkMoved();
    if (keepWorldPlace) SetPlaceInWorld(before);
    SettleActivity();

    // Gathered after SettleActivity, whose hooks may have added components. `_wasToldToRun` is
    // read just before each call, because an earlier hook may have switched that component off.
    const detail::ConcernedComponents own;
    for (const auto& component : _components) own.Stack().push_back(component.get());
    own.ForEach([](Component& component) {
        if (component._wasToldToRun) Hooks::Call(component, "OnParentChanged", &Component::OnParentChanged);
    });
}

bool GameObject::IsWithin(const GameObject& other) const {
    return this == &other || (_parent && _parent->IsWithin(other));
}

Ref<GameObject> GameObject::Child(int32_t index) const {
    return index >= 0 && index < ChildCount() ? _children[size_t(index)].get() : nullptr;
}

std::vector<Ref<GameObject>> GameObject::Children() const {
    std::vector<Ref<GameObject>> children;
    children.reserve(_children.size());
    for (const auto& child : _children) children.emplace_back(*child);
    return children;
}

// From both ends, since it is mostly the newest or the oldest that goes.
int32_t GameObject::SiblingIndex() const {
    if (!_parent) return 0;
    const auto& siblings = _parent->_children;
    // Of five siblings it looks at 4, 0, 3, 1 and 2, in this order.
    for (size_t front = 0, back = siblings.size(); front < back; ++front) {
        if (siblings[--back].get() == this) return int32_t(back);
        if (siblings[front].get() == this) return int32_t(front);
    }
    return 0;
}

void GameObject::SetSiblingIndex(int32_t index) {
    if (_isDying) return;
    // Among 4 siblings, index 9 becomes 3 and -2 becomes 0.
    const int32_t from = SiblingIndex(), to = std::clamp(index, 0, _parent->ChildCount() - 1);
    if (from == to) return;
    MoveWithin(_parent->_children, from, to);
    _parent->Revise();
}

Ref<GameObject> GameObject::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    for (const auto& child : _children) {
        // For "shop/buy" it looks for a child named "shop" and asks that one for "buy". Siblings
        // may share a name, so a dead end in one leads on to the next.
        if (child->name != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return *child;
        if (const auto found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Ref<GameObject> GameObject::FindBelow(std::string_view childName, Search search) const {
    for (const auto& child : _children) {
        // A child passed over takes everything below it along. The search goes deep before wide,
        // so a match below the first child comes before the second child itself.
        if (!IsSearched(*child, search)) continue;
        if (child->name == childName) return *child;
        if (const auto found = child->FindBelow(childName, search)) return found;
    }
    return nullptr;
}

void GameObject::Revise() {
    // The first object with `keepsRevisions` is still counted up, and then the walk stops.
    for (GameObject* object = this; object; object = object->keepsRevisions ? nullptr : object->_parent) {
        ++object->_revision;
    }
}

Component& GameObject::AttachComponent(const ComponentClass& componentClass) {
    if (componentClass.IsAbstract()) throw std::logic_error(std::string(componentClass.Name()) + " is abstract");
    std::unique_ptr<Component> component(componentClass._make());
    component->_object = this;
    component->_class = &componentClass;
    // A component that joins an object whose life is over has its own life ended at once.
    if (!PresentLife().GoesOn()) component->EndLife();
    Component& attached = *_components.emplace_back(std::move(component));
    if (componentClass.IsCanvas()) FindOwnCanvas();
    if (componentClass.IsArranger()) NoteArranger();
    return attached;
}

void GameObject::NoteArranger() {
    // It can stop at the first marked object, since all above that one are marked already. Adopt
    // keeps this true when a subtree moves.
    for (GameObject* object = this; object && !object->_hasHeldArranger; object = object->_parent) {
        object->_hasHeldArranger = true;
    }
}

Ref<Component> GameObject::AddComponent(const ComponentClass& componentClass) {
    Component& component = AttachComponent(componentClass);
    // Hooks may run only now, when the component is in the list and knows its object and class.
    component.Settle();
    return component;
}

GameObject::Found GameObject::FindOwn(const detail::RefTarget& target) const {
    for (const auto& component : _components) {
        if (void* cast = target.Cast(*component, component->Class())) return {cast, component.get()};
    }
    return {};
}

GameObject::Found GameObject::FindDownwards(const detail::RefTarget& target, Search search) const {
    // The object itself is looked at even when inactive; `search` applies only to what lies below.
    Found found = FindOwn(target);
    for (auto child = _children.begin(); !found.target && child != _children.end(); ++child) {
        if (IsSearched(**child, search)) found = (*child)->FindDownwards(target, search);
    }
    return found;
}

GameObject::Found GameObject::FindUpwards(const detail::RefTarget& target, Search search) const {
    Found found = FindOwn(target);
    for (const GameObject* above = _parent; !found.target && above; above = above->_parent) {
        // An ancestor passed over does not end the climb, whereas FindDownwards leaves out the
        // whole subtree of such a child.
        if (IsSearched(*above, search)) found = above->FindOwn(target);
    }
    return found;
}

std::vector<GameObject::Found> GameObject::FindAll(const detail::RefTarget& target, std::optional<Search> below) const {
    std::vector<Found> all;
    AddAll(target, below, all);
    return all;
}

void GameObject::AddAll(const detail::RefTarget& target, std::optional<Search> below, std::vector<Found>& all) const {
    for (const auto& component : _components) {
        if (void* cast = target.Cast(*component, component->Class())) all.push_back({cast, component.get()});
    }
    // Without a value in `below` the search stays with this object's own components.
    if (!below) return;
    for (const auto& child : _children) {
        if (IsSearched(*child, *below)) child->AddAll(target, below, all);
    }
}
