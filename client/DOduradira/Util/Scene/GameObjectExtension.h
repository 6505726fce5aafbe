#pragma once

#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/ui/views/ISet.h"
#include "engine/objects/Component.h"

inline void SetActiveCheck(Ref<GameObject> object, bool active) { object->SetActive(active); }

inline LayerType Get_LayerType(Ref<GameObject> object) { return static_cast<LayerType>(object->layer); }
inline void Set_Layer(Ref<GameObject> object, LayerType layer) { object->layer = int32_t(layer); }
/// Also for what is inactive.
void Set_LayerRecursively(Ref<GameObject> object, LayerType layer);

/// The one that it has, or else a new one.
template <class T> Ref<T> AddComponentOnly(Ref<GameObject> object) {
    const Ref<T> present = object->GetComponent<T>();
    return present ? present : object->AddComponent<T>();
}

/// The first, at the object or active below it, whose object has this name.
template <class T> Ref<T> GetComponentInChildren(Ref<GameObject> object, std::string_view name) {
    for (const Ref<T>& component : object->GetComponentsInChildren<T>()) {
        if (component->Object().name == name) return component;
    }
    return nullptr;
}

/// Those of the objects below it, active or not, down to this depth: 1 is its children.
template <class T> std::vector<Ref<T>> GetComponentsInChildren(Ref<GameObject> object, int32_t depth) {
    std::vector<Ref<T>> found;
    if (depth < 1) return found;
    for (const auto& child : object->OwnedChildren()) {
        for (const auto& more : {child->GetComponents<T>(), GetComponentsInChildren<T>(*child, depth - 1)})
            found.insert(found.end(), more.begin(), more.end());
    }
    return found;
}

/// All at the object and below it, but for the object's own first one.
template <class T>
std::vector<Ref<T>> GetComponentsInChildren_ExceptTopComponent(Ref<GameObject> object, bool includeInactive) {
    auto found = object->GetComponentsInChildren<T>(includeInactive ? Search::AlsoInactive : Search::ActiveOnly);
    std::erase(found, object->GetComponent<T>());
    return found;
}

/// Hands it to each ISet<T> at the object and active below it: `SetInChildren<const DataCharacter*>(row, dragon)`.
template <class T> void SetInChildren(Ref<GameObject> object, std::type_identity_t<T> datum) {
    for (const Ref<ISet<T>>& view : object->GetComponentsInChildren<ISet<T>>()) {
        if (view) view->Set(datum);
    }
}
template <class T> void Set(Ref<GameObject> object, std::type_identity_t<T> datum) { SetInChildren<T>(object, datum); }

namespace detail {

inline GameObject& ObjectOf(GameObject& object) { return object; }
inline GameObject& ObjectOf(const Component& component) { return component.Object(); }

}  // namespace detail

/// Appends copies of an object, or of a component with its object, until the list has so many.
template <class T> void FillCount(std::vector<Ref<T>>& list, int32_t count, Ref<T> original, Ref<GameObject> parent) {
    while (std::ssize(list) < count) {
        const Ref<GameObject> copy = Instantiate(detail::ObjectOf(*original), parent);
        if constexpr (std::is_same_v<T, GameObject>)
            list.push_back(copy);
        else
            list.push_back(copy->GetComponent<T>());
    }
}

/// Appends or destroys copies until the list has just so many.
template <class T> void SyncCount(std::vector<Ref<T>>& list, int32_t count, Ref<T> original, Ref<GameObject> parent) {
    FillCount(list, count, original, parent);
    for (; !list.empty() && std::ssize(list) > count; list.pop_back()) {
        if (list.back()) Destroy(detail::ObjectOf(*list.back()));
    }
}
