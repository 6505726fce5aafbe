/*
 * Reads, prints and converts values known only by a Type and an address. ParseValue and PrintValue
 * choose by kind, and whatever is stored as a number goes through WithNumberType, which picks the
 * C++ type of the right width and sign. Enumerations try their names first and fall back to that
 * number path. Record keeps the field list in which a derived class's fields follow, and may hide,
 * those of its bases.
 */
#include "engine/base/Type.h"

#include <charconv>
#include <cstring>
#include <stdexcept>

#include "engine/base/Names.h"

namespace {

using Kind = Type::Kind;

/// Calls `use` with a zero of the C++ type that this number has.
template <class F> auto WithNumberType(const Type& type, F use) {
    if (type.kind == Kind::Real) return type.size == sizeof(float) ? use(float{}) : use(double{});
    // An enumeration's own kind doesn't tell its sign, so that comes from its integer type.
    const bool isSigned = (type.kind == Kind::Enumeration ? type.element->kind : type.kind) == Kind::Signed;
    switch (type.size) {
        case 1: return isSigned ? use(int8_t{}) : use(uint8_t{});
        case 2: return isSigned ? use(int16_t{}) : use(uint16_t{});
        case 4: return isSigned ? use(int32_t{}) : use(uint32_t{});
        default: return isSigned ? use(int64_t{}) : use(uint64_t{});
    }
}

bool ParseNumber(const Type& type, std::string_view text, void* value) {
    return WithNumberType(type, [&](auto number) {
        // The whole text must be the number: "12px" stops at the p and fails, and so does "300"
        // for a uint8_t. The value is written only after both checks, so a failure leaves it as it
        // was.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error != std::errc() || end != text.data() + text.size()) return false;
        std::memcpy(value, &number, sizeof number);
        return true;
    });
}

std::string PrintNumber(const Type& type, const void* value) {
    return WithNumberType(type, [&](auto number) {
        std::memcpy(&number, value, sizeof number);
        // Room enough: the longest shortest form of a double has 24 characters, an int64_t at most
        // 20. to_chars adds no closing zero, hence the end pointer.
        char text[32];
        return std::string(text, std::to_chars(text, std::end(text), number).ptr);
    });
}

bool ParseEnumeration(const Type& type, std::string_view text, void* value) {
    const EnumNames::Member* member = type.names ? type.names().Find(text) : nullptr;
    // Digits are taken as well, even for a number that no member has; PrintEnumeration writes such
    // a number in the same way.
    if (!member) return ParseNumber(type, text, value);
    WriteInteger(type, value, member->number);
    return true;
}

std::string PrintEnumeration(const Type& type, const void* value) {
    const EnumNames::Member* member = type.names ? type.names().Find(ReadInteger(type, value)) : nullptr;
    return member ? std::string(member->name) : PrintNumber(type, value);
}

}  // namespace

std::vector<Type::Entry> Type::EntriesOf(const void* map) const {
    std::vector<Entry> entries;
    entries.reserve(count(map));
    // forEach takes a plain function pointer, so the lambda can't capture and the vector travels
    // as the context.
    forEach(map, &entries, [](void* context, const void* entryKey, const void* value) {
        static_cast<std::vector<Entry>*>(context)->push_back({entryKey, value});
    });
    return entries;
}

const Field* Record::Find(std::string_view fieldName) const {
    for (auto field = fields.rbegin(); field != fields.rend(); ++field) {
        if (field->name == fieldName) return &*field;
    }
    return nullptr;
}

void Record::Add(std::span<const Field> more, ptrdiff_t offset) {
    for (Field field : more) {
        // Comes before the comparison of names, so that a field `size_` also hides an earlier
        // `size`.
        if (field.name.ends_with('_')) field.name.remove_suffix(1);
        // A field at 8 in a base that lies at 16 ends up at 24. `field` is a copy, so the base's
        // own list stays as it is.
        field.offset += offset;
        // Hidden fields stay in the list, but IsData leaves them out. With |= a field once hidden
        // is not shown again by a later one of another name.
        for (Field& earlier : fields) earlier.isHidden |= earlier.name == field.name;
        fields.push_back(field);
    }
}

bool ParseValue(const Type& type, std::string_view text, void* value) {
    switch (type.kind) {
        case Kind::Flag:
            if (text != "true" && text != "false") return false;
            *static_cast<bool*>(value) = text == "true";
            return true;
        case Kind::Signed:
        case Kind::Unsigned:
        case Kind::Real: return ParseNumber(type, text, value);
        case Kind::Text: *static_cast<std::string*>(value) = text; return true;
        case Kind::TextView: *static_cast<std::string_view*>(value) = text; return true;
        case Kind::Enumeration: return ParseEnumeration(type, text, value);
        case Kind::Parsed: return type.parse(text, value);
        default: return false;
    }
}

std::string PrintValue(const Type& type, const void* value) {
    switch (type.kind) {
        case Kind::Flag: return *static_cast<const bool*>(value) ? "true" : "false";
        case Kind::Signed:
        case Kind::Unsigned:
        case Kind::Real: return PrintNumber(type, value);
        case Kind::Text: return *static_cast<const std::string*>(value);
        case Kind::TextView: return std::string(*static_cast<const std::string_view*>(value));
        case Kind::Enumeration: return PrintEnumeration(type, value);
        case Kind::Parsed: return type.print(value);
        // A caller's mistake, unlike unreadable text: ParseValue merely returns false for these
        // kinds.
        default: throw std::logic_error(type.Name() + " is not one value");
    }
}

int64_t ReadInteger(const Type& type, const void* value) {
    return WithNumberType(type, [&](auto number) {
        std::memcpy(&number, value, sizeof number);
        return int64_t(number);
    });
}

void WriteInteger(const Type& type, void* value, int64_t number) {
    WithNumberType(type, [&](auto narrow) {
        // Keeps the low bits without a check of range: 300 written to a uint8_t becomes 44.
        narrow = static_cast<decltype(narrow)>(number);
        std::memcpy(value, &narrow, sizeof narrow);
    });
}
