#pragma once

#include <functional>

#include "engine/objects/GameObject.h"
#include "engine/templates/Where.h"

namespace detail::templates {

/// Turns what is written into values of any described type.
struct ValueReader {
    using Words = std::span<const std::string_view>;

    const Where& where;
    std::string_view name;                                              // of what is set, for errors
    std::function<AnyRef(const RefTarget&, std::string_view)> findRef;  // without it, no Ref can be written
    std::function<std::vector<Ref<GameObject>>(std::string_view)> findObjects;

    /// From all that stands between two bars.
    void Read(const Type& type, void* value, std::string_view text) const;
    /// Takes one word for a leaf or Ref, and as many as it has fields for a struct, or as are left.
    void ReadFirstOf(const Type& type, void* value, Words& words) const;
    /// Fails for an array of another length.
    void Resize(const Type& type, void* list, size_t count) const;
};

/// What every object has besides the fields of its components.
struct OwnValue {
    std::string_view name;
    void (*read)(GameObject& object, std::string_view text, const ValueReader& reader);
};

std::span<const OwnValue> OwnValues();

}  // namespace detail::templates
