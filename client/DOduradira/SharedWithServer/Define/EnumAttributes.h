#pragma once

#include <span>
#include <string_view>
#include <utility>

/// The data that some members of an enumeration carry, which EnumHelper finds. Its header declares a function for each
/// kind of them: `EnumAttributes<ModeId, ResourceAttribute> AttributesOf(ModeId, ResourceAttribute);`
template <class Enum, class Attribute> using EnumAttributes = std::span<const std::pair<Enum, Attribute>>;

/// The scene or asset that belongs to a member.
struct ResourceAttribute {
    std::string_view Name;
};

struct DescriptionAttribute {
    std::string_view Description;
};
