/*
 * Builds the Type by which other code reads, copies and writes a C++ value through `void*`. TypeOf
 * picks the kind at compile time and fills in the functions for it. For a class with FIELDS the
 * Type just points to RecordOf, which on its first call has Described walk the bases and collect
 * their fields. DescribedClass finds those bases by overload resolution among the friends that
 * FIELDS declares.
 */
#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <optional>
#include <type_traits>

#include "engine/base/Each.h"
#include "engine/base/Names.h"
#include "engine/base/Type.h"

/// `FIELDS(Class, a, b);` ends a component or record and names the fields that templates, copies, JSON and tables see.
/// Those of base classes come by themselves. A field that needs a closing underscore in C++ is named without it.
/// Includers only parse the line; COMPONENT, or the first reader of a record, makes the table from it.
#define FIELDS(Class, ...)                                                                                     \
    friend struct ::detail::Described;                                                                         \
    [[maybe_unused]] friend Class* NearestDescribed(const Class*, ::detail::AnyBut<Class>) { return nullptr; } \
    template <class Self> static void DescribeFields(::Record& described, ptrdiff_t classOffset) {             \
        static constexpr ::Field kOwnFields[] = {ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__){}};                    \
        described.name = #Class;                                                                               \
        described.Add({kOwnFields, std::size(kOwnFields) - 1}, classOffset);                                   \
    }                                                                                                          \
    static_assert(true)

// One row of kOwnFields, with its comma. The empty Field that FIELDS puts after the rows keeps the
// array from having no elements and is not counted: the names a and b make 3 elements, of which 2
// are added.
#define ENGINE_FIELD(name) {#name, offsetof(Self, name), &::kType<decltype(Self::name)>},

/// A bool that can stand in a described vector.
struct Flag {
    // A std::vector<bool> packs its bits, so its elements have no address that `at` could give; a
    // Flag has one.
    bool isOn = false;

    Flag(bool value = false) : isOn(value) {}
    operator bool() const { return isOn; }
};

namespace detail {

/// Lets overload resolution pass over one class, and so find the nearest described base of it.
template <class Class> struct AnyBut {
    // Takes the tag of another class but not that of Class itself, so the friend of Class drops
    // out and that of a base can win. The tag void skips none.
    template <class Other>
        requires(!std::is_same_v<Other, Class>)
    AnyBut(std::type_identity<Other>) {}
};

// An ellipsis ranks last, so this is chosen when no friend fits, and DescribedClass becomes void.
// Among friends that fit, the one for the nearest base ranks best.
void* NearestDescribed(...);

/// T or its nearest base with a FIELDS line, without Skipped; void when there is none.
template <class T, class Skipped = void>
using DescribedClass =
    std::remove_pointer_t<decltype(NearestDescribed(static_cast<T*>(nullptr), std::type_identity<Skipped>()))>;

/// How far into a Derived its Base lies. Only addresses are compared.
template <class Derived, class Base> ptrdiff_t OffsetOfBase() {
    // Gives an address that is not null, since a null pointer stays null when cast to a base. No
    // Derived is built here, so Base must not be a virtual base, which is found by reading the
    // object.
    alignas(Derived) static std::byte room[sizeof(Derived)];
    return reinterpret_cast<std::byte*>(static_cast<Base*>(reinterpret_cast<Derived*>(room))) - room;
}

/// The friend of every described class.
struct Described {
    template <class T> static Record MakeRecord() {
        Record record;
        AddFields<T, DescribedClass<T>>(record);
        // Described is a friend, so OnRead may be private. An inherited one counts too.
        if constexpr (requires(T& value) { value.OnRead(); }) {
            record.afterRead = [](void* value) { static_cast<T*>(value)->OnRead(); };
        }
        return record;
    }

    template <class T, class Class> static void AddFields(Record& record) {
        if constexpr (!std::is_void_v<Class>) {
            // Bases come first: with C on B on A, all described, the fields are added in the order
            // A, B, C. Each step sets the record's name, so the last one, the nearest described
            // class, names it.
            AddFields<T, DescribedClass<Class, Class>>(record);
            AddOwnFields<Class>(record, OffsetOfBase<T, Class>());
        }
    }

    template <class Class> static void AddOwnFields(Record& record, ptrdiff_t offset) {
        Class::template DescribeFields<Class>(record, offset);
    }
};

template <class T>
concept Parsable = requires(std::string_view text, T& value) {
    T::Parse(text, value);
    value.ToString();
};

template <class T>
concept HasFields = std::is_class_v<T> && !std::is_void_v<DescribedClass<T>>;

template <class T> constexpr Type LeafType(Type::Kind kind) {
    return {.kind = kind, .identity = kIdentity<T>, .size = sizeof(T)};
}

template <class T, class Element> constexpr Type ListType() {
    return {.kind = Type::Kind::List,
            .identity = kIdentity<T>,
            .element = &kType<Element>,
            .count = [](const void* list) { return std::size(*static_cast<const T*>(list)); },
            .resize =
                []([[maybe_unused]] void* list, [[maybe_unused]] size_t count) {
                    // Fixed arrays have no resize and keep their length, whatever count is asked
                    // for.
                    if constexpr (requires(T& vector) { vector.resize(0); }) static_cast<T*>(list)->resize(count);
                },
            .at = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; }};
}

// Shows an optional or an owning pointer as a list of 0 or 1 elements, so that CopyElements serves
// for both. `at` needs a held value, so a resize to 1 comes before it.
template <class T, class Element, auto kMake> constexpr Type OptionalType() {
    return {.kind = Type::Kind::Optional,
            .identity = kIdentity<T>,
            .element = &kType<Element>,
            .count = [](const void* optional) -> size_t { return *static_cast<const T*>(optional) ? 1 : 0; },
            .resize =
                [](void* optional, size_t count) {
                    T& held = *static_cast<T*>(optional);
                    if (count == 0) held.reset();
                    // A value already held is kept and written into, not replaced.
                    if (count != 0 && !held) kMake(held);
                },
            .at = [](void* optional, size_t) -> void* { return &**static_cast<T*>(optional); }};
}

}  // namespace detail

/// The described fields of a class. For any thread.
template <detail::HasFields T> const Record& RecordOf() {
    // Built by the first caller, while other threads that ask wait for it.
    static const Record record = detail::Described::MakeRecord<T>();
    return record;
}

template <class T> struct TypeOf {
    static constexpr Type Make() {
        using Kind = Type::Kind;
        // Comes before the integral test, which bool would pass too.
        if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, Flag>) {
            return detail::LeafType<T>(Kind::Flag);
        } else if constexpr (std::is_integral_v<T>) {
            return detail::LeafType<T>(std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned);
        } else if constexpr (std::is_floating_point_v<T>) {
            return detail::LeafType<T>(Kind::Real);
        } else if constexpr (std::is_same_v<T, std::string>) {
            return detail::LeafType<T>(Kind::Text);
        } else if constexpr (std::is_same_v<T, std::string_view>) {
            return detail::LeafType<T>(Kind::TextView);
        } else if constexpr (std::is_enum_v<T>) {
            Type type = detail::LeafType<T>(Kind::Enumeration);
            type.element = &kType<std::underlying_type_t<T>>;
            if constexpr (NamedEnum<T>) type.names = []() -> const EnumNames& { return NamesOf(T{}); };
            return type;
        } else if constexpr (detail::Parsable<T>) {
            // Asked before FIELDS, so a class that has both is handled as text and not by its
            // fields.
            Type type = detail::LeafType<T>(Kind::Parsed);
            type.isNumber = requires { requires T::kIsNumber; };
            type.parse = [](std::string_view text, void* value) { return T::Parse(text, *static_cast<T*>(value)); };
            type.print = [](const void* value) -> std::string { return static_cast<const T*>(value)->ToString(); };
            type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
            return type;
        } else {
            static_assert(detail::HasFields<T>, "a described field needs a FIELDS line, or Parse and ToString");
            // Names the function without calling it, so the Type stays a constant and a record may
            // hold a vector of itself.
            return {.kind = Kind::Record, .identity = kIdentity<T>, .record = RecordOf<T>};
        }
    }

    static constexpr Type kValue = Make();
};

template <class T> struct TypeOf<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "a described vector holds Flag in place of bool");
    static constexpr Type kValue = detail::ListType<std::vector<T>, T>();
};

template <class T, size_t kCount> struct TypeOf<std::array<T, kCount>> {
    static constexpr Type kValue = detail::ListType<std::array<T, kCount>, T>();
};

template <class T, size_t kCount> struct TypeOf<T[kCount]> {
    static constexpr Type kValue = detail::ListType<T[kCount], T>();
};

template <class T> struct TypeOf<std::optional<T>> {
    static void Fill(std::optional<T>& held) { held = T(); }
    static constexpr Type kValue = detail::OptionalType<std::optional<T>, T, Fill>();
};

template <class T> struct TypeOf<std::unique_ptr<T>> {
    // Makes exactly a T, the declared type, even where the original holds a subclass.
    static void Fill(std::unique_ptr<T>& held) { held = std::make_unique<T>(); }
    static constexpr Type kValue = detail::OptionalType<std::unique_ptr<T>, T, Fill>();
};

template <class T> struct TypeOf<std::shared_ptr<T>> {
    // Makes a new object for each empty pointer, so two that share one in the original get one
    // each in a fresh copy.
    static void Fill(std::shared_ptr<T>& held) { held = std::make_shared<T>(); }
    static constexpr Type kValue = detail::OptionalType<std::shared_ptr<T>, T, Fill>();
};
