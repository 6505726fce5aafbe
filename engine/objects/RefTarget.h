#pragma once

#include "engine/objects/ComponentClass.h"

namespace detail {

/// A class or interface that components are searched by, or that a described Ref points to.
struct RefTarget {
    const std::type_info* identity;
    ComponentClass* const* registered;
    void* (*castSlowly)(Component& component);
    mutable std::vector<int32_t> offsets;  // by class index: the first question costs a dynamic_cast, the others don't

    bool IsObject() const { return identity == kIdentity<GameObject>; }
    /// Null for an interface, and for GameObject.
    const ComponentClass* Class() const { return *registered; }

    /// The component as this target, or null.
    void* Cast(Component& component, const ComponentClass& itsClass) const {
        const uint32_t index = itsClass.Index();
        if (index >= offsets.size() || offsets[index] == kUnknown) [[unlikely]]
            Learn(component, index);
        return offsets[index] == kNone ? nullptr : reinterpret_cast<std::byte*>(&component) + offsets[index];
    }

private:
    static constexpr int32_t kUnknown = INT32_MIN, kNone = INT32_MAX;
    void Learn(Component& component, uint32_t index) const;
};

template <class T, class From = Component> void* CastSlowly([[maybe_unused]] From& component) {
    if constexpr (std::is_same_v<T, GameObject>)
        return nullptr;
    else
        return dynamic_cast<T*>(&component);
}

template <class T> [[clang::no_destroy]] inline constinit RefTarget targetOf{kIdentity<T>, &classOf<T>, CastSlowly<T>};

}  // namespace detail

template <class T> struct TypeOf<Ref<T>> {
    static constexpr Type kValue{.kind = Type::Kind::Reference,
                                 .identity = kIdentity<Ref<T>>,
                                 .target = &detail::targetOf<std::remove_const_t<T>>};
};
