#pragma once

#include "client/DOduradira/SharedWithServer/Define/EnumAttributes.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "engine/base/Names.h"

template <class Enum>
    requires std::is_enum_v<Enum>
constexpr bool HasFlag(Enum value, Enum flag) {
    return (uint64_t(value) & uint64_t(flag)) == uint64_t(flag);
}

class EnumHelper {
public:
    /// All members of its NAMES line, by their numbers without sign: so -1 comes last.
    template <NamedEnum Enum> static std::vector<Enum> ToList() {
        std::vector<Enum> members;
        for (const uint64_t number : SortedNumbers(NamesOf(Enum{}))) members.push_back(static_cast<Enum>(number));
        return members;
    }
    /// The member of this name, whatever its case; else the one that is 0.
    template <NamedEnum Enum> static Enum ParseOrDefault(std::string_view name) {
        return static_cast<Enum>(NumberOf(NamesOf(Enum{}), name));
    }
    template <NamedEnum Enum> static Enum Random() { return SelectRandom(ToList<Enum>()); }

    /// Attribute() for a member that has none.
    template <class Attribute, class Enum> static Attribute GetAttribute([[maybe_unused]] Enum value) {
        if constexpr (requires { AttributesOf(value, Attribute()); }) {
            for (const auto& [member, attribute] : AttributesOf(value, Attribute())) {
                if (member == value) return attribute;
            }
        }
        return {};
    }
    static std::string_view GetDescription(auto value) { return GetAttribute<DescriptionAttribute>(value).Description; }

private:
    static int64_t NumberOf(const EnumNames& names, std::string_view name);
    static std::vector<uint64_t> SortedNumbers(const EnumNames& names);
};
