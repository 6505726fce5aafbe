#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/TypeName.h"

class EnumNames;
struct Record;

namespace detail {
struct EventShape;
struct RefTarget;
}  // namespace detail

/// What the engine knows of a type that described fields may have: one constant, `kType<T>`. Wiring, copying, JSON and
/// printing are each an ordinary function over these, so a new operation costs nothing per class.
struct Type {
    enum class Kind : uint8_t {
        // Leaves, which ParseValue and PrintValue turn from and into text:
        Flag,
        Signed,
        Unsigned,
        Real,
        Text,
        TextView,
        Enumeration,
        Parsed,  // a class with Parse and ToString
        // The others:
        Record,
        List,
        Optional,  // a list of none or one
        Map,
        Reference,
        Event,
    };
    using EntryVisitor = void (*)(void* context, const void* key, const void* value);
    struct Entry {
        const void* key;
        const void* value;
    };

    Kind kind;
    const std::type_info* identity;
    uint32_t size = 0;              // of a leaf, in bytes
    const Type* element = nullptr;  // of a list or optional; a map's values; an enumeration's integer
    const Type* key = nullptr;      // of a map

    // Enumeration: null without a NAMES line
    const EnumNames& (*names)() = nullptr;

    // Parsed
    bool isNumber = false;  // its text stands in JSON without quotes; the class says so by `kIsNumber`
    bool (*parse)(std::string_view text, void* value) = nullptr;
    std::string (*print)(const void* value) = nullptr;
    void (*assign)(void* to, const void* from) = nullptr;

    // Record
    const Record& (*record)() = nullptr;

    // List, Optional and Map. Arrays keep their count, and maps can only be resized to 0.
    size_t (*count)(const void* container) = nullptr;
    void (*resize)(void* container, size_t count) = nullptr;
    void* (*at)(void* container, size_t index) = nullptr;           // not for maps
    void* (*entry)(void* map, std::string_view keyText) = nullptr;  // found or made; null when the text is no key
    void (*forEach)(const void* map, void* context, EntryVisitor visit) = nullptr;
    bool isSortedInXml = false;  // a map whose entries stand there by key, not in its own order

    const detail::RefTarget* target = nullptr;  // Reference: the value is a detail::AnyRef
    const detail::EventShape* event = nullptr;  // Event: the value is a detail::AnyEvent

    bool IsLeaf() const { return kind < Kind::Record; }
    const void* At(const void* container, size_t index) const { return at(const_cast<void*>(container), index); }
    std::vector<Entry> EntriesOf(const void* map) const;
    std::string Name() const { return TypeName(*identity); }
};

struct Field {
    std::string_view name;
    ptrdiff_t offset;
    const Type* type;
    bool isHidden = false;  // by a derived class's field of the same name

    /// Whether JSON and XML have it.
    bool IsData() const { return !isHidden && type->kind < Type::Kind::Reference; }
    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
};

/// A class with a FIELDS line.
struct Record {
    std::string_view name;
    std::vector<Field> fields;                  // those of base classes first
    void (*afterRead)(void* record) = nullptr;  // its `void OnRead()`, which readers call when all fields are set

    /// Of two with one name, the derived class's. Null when there is none.
    const Field* Find(std::string_view fieldName) const;
    /// Adds fields that lie `offset` further into this class than they say.
    void Add(std::span<const Field> more, ptrdiff_t offset);
};

/// Specialised with a `static constexpr Type kValue` for each family of types: most in Fields.h, the others beside
/// their class.
template <class T> struct TypeOf;
template <class T> inline constexpr const Type& kType = TypeOf<T>::kValue;

/// Reads a leaf from the whole text: "true", "-3", "0.5", an enumeration's name or number. False, and nothing is
/// changed, when the text is none of that type or out of its range. A string_view then points into the text.
bool ParseValue(const Type& type, std::string_view text, void* value);
/// The shortest text that ParseValue reads as the same leaf.
std::string PrintValue(const Type& type, const void* value);

template <class T> bool ParseValue(std::string_view text, T& value) { return ParseValue(kType<T>, text, &value); }
template <class T> std::string PrintValue(const T& value) { return PrintValue(kType<T>, &value); }

/// For Signed, Unsigned and Enumeration. An unsigned number above the signed range passes as its bits.
int64_t ReadInteger(const Type& type, const void* value);
void WriteInteger(const Type& type, void* value, int64_t number);
