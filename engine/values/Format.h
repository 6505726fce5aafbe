#pragma once

#include <concepts>
#include <initializer_list>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/Names.h"

class BigInt;

struct FormatError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// One value for Format. Texts and objects are only borrowed.
class FormatArgument {
public:
    template <class T> FormatArgument(const T& value) {
        if constexpr (std::same_as<T, bool>) {
            _text = value ? "True" : "False";
        } else if constexpr (std::same_as<T, char>) {
            _text = {&value, 1};
        } else if constexpr (std::integral<T>) {
            _kind = std::signed_integral<T> ? Kind::Signed : Kind::Unsigned;
            _bits = uint64_t(value);
            _size = sizeof(T);
        } else if constexpr (std::floating_point<T>) {
            _kind = Kind::Real;
            _real = value;
            _size = sizeof(T);
        } else if constexpr (std::is_enum_v<T>) {
            *this = +static_cast<std::underlying_type_t<T>>(value);
            if constexpr (NamedEnum<T>) _text = NameOf(value);
        } else if constexpr (std::convertible_to<const T&, std::string_view>) {
            _text = value;
        } else if constexpr (std::same_as<T, BigInt>) {
            _kind = Kind::Big;
            _object = &value;
        } else {
            _kind = Kind::Printable;
            _object = &value;
            _print = Print<T>;
        }
    }

    void AppendTo(std::string& text, std::string_view pattern) const;

private:
    enum class Kind : uint8_t { Text, Signed, Unsigned, Real, Big, Printable };

    template <class T> static std::string Print(const void* object, std::string_view pattern) {
        if constexpr (requires(const T& value) { value.ToString(pattern); }) {
            return static_cast<const T*>(object)->ToString(pattern);
        } else {
            return static_cast<const T*>(object)->ToString();
        }
    }
    void AppendInteger(std::string& text, std::string_view pattern) const;

    Kind _kind = Kind::Text;
    uint8_t _size = 0;  // of a number, in bytes
    union {
        uint64_t _bits = 0;
        double _real;
        const void* _object;
    };
    std::string_view _text;  // also the name of an enumeration's member
    std::string (*_print)(const void* object, std::string_view pattern) = nullptr;
};

/// Fills each `{index[,width][:pattern]}`, in English: `Format("{0} has {1:N0} gold", {name, gold})`. A negative width
/// pads on the right; "{{" and "}}" are braces. Throws FormatError for a bad format or a missing argument.
///
/// - Numbers take a letter and a precision (N0, F2, D5, P1, X8, E3, G4, R), or a picture of `0 # , . %` and literals
///   with up to three sections: "#,0.##", "+#;-#;0". A half is rounded away from zero, and that from the 7 digits of a
///   float or the 15 of a double, so 2.675 becomes "2.68".
/// - Texts and flags ("True") ignore a pattern. An enumeration is its member's name, or with a pattern its number.
/// - Any other class, such as DateTime, gives its `ToString(pattern)` or `ToString()`.
std::string Format(std::string_view format, std::initializer_list<FormatArgument> arguments);
std::string Format(std::string_view format, std::span<const FormatArgument> arguments);

/// One value by its pattern: `FormatValue(gold, "N0")`.
std::string FormatValue(const FormatArgument& value, std::string_view pattern = {});

namespace detail {

/// Of the 'quoted', "quoted" or \escaped piece with which a pattern starts; 0 when it starts otherwise.
size_t LiteralSize(std::string_view pattern);
void AppendLiteral(std::string& text, std::string_view literal);

}  // namespace detail
