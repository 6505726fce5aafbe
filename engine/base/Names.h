#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

/// `NAMES(Align, Left, Center, Right);` follows an enumeration, outside of any class. Templates, tables and XML then
/// know its members by name. A member that needs a closing underscore in C++ is named without it.
#define NAMES(Enum, ...)                                                                             \
    [[maybe_unused]] inline const EnumNames& NamesOf(Enum) {                                         \
        using enum Enum;                                                                             \
        static const EnumNames names(#Enum, #__VA_ARGS__, std::initializer_list<Enum>{__VA_ARGS__}); \
        return names;                                                                                \
    }                                                                                                \
    static_assert(true)

/// The members of one enumeration, in the order of its NAMES line.
class EnumNames {
public:
    struct Member {
        std::string_view name;
        int64_t number;
    };

    template <class Enum>
    EnumNames(std::string_view name, std::string_view memberNames, std::initializer_list<Enum> values) : _name(name) {
        for (const Enum value : values) AddFirstOf(memberNames, int64_t(value));
    }

    std::string_view Name() const { return _name; }
    std::span<const Member> Members() const { return _members; }
    /// Null when there is none.
    const Member* Find(std::string_view name) const;
    const Member* Find(int64_t number) const;

private:
    void AddFirstOf(std::string_view& memberNames, int64_t number);

    std::string_view _name;
    std::vector<Member> _members;
};

template <class Enum>
concept NamedEnum = requires(Enum value) { NamesOf(value); };

/// Empty for a number that no member has.
template <NamedEnum Enum> std::string_view NameOf(Enum value) {
    const EnumNames::Member* member = NamesOf(value).Find(int64_t(value));
    return member ? member->name : std::string_view();
}

/// The member with exactly this name.
template <NamedEnum Enum> std::optional<Enum> FromName(std::string_view name) {
    const EnumNames::Member* member = NamesOf(Enum{}).Find(name);
    return member ? std::optional(static_cast<Enum>(member->number)) : std::nullopt;
}
