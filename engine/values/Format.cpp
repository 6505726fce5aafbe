#include "engine/values/Format.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>

#include "engine/values/BigInt.h"
#include "engine/values/NumberText.h"
#include "engine/values/Unicode.h"

using namespace detail;

namespace {

constexpr int kWidest = 1000;

/// Takes a number off the text, with the spaces around it.
template <class Number> Number TakeNumber(std::string_view& text) {
    const auto skipSpaces = [&] { text.remove_prefix(std::min(text.find_first_not_of(' '), text.size())); };
    skipSpaces();
    Number number = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    if (error != std::errc()) throw FormatError("a number is missing");
    text = {end, text.end()};
    skipSpaces();
    return number;
}

/// `item` is what stands between the braces.
void AppendItem(std::string& text, std::string_view item, std::span<const FormatArgument> arguments) {
    const auto index = TakeNumber<size_t>(item);
    if (index >= arguments.size()) throw FormatError("an argument is missing");
    int width = 0;
    if (item.starts_with(',')) {
        item.remove_prefix(1);
        width = TakeNumber<int>(item);
        if (width < -kWidest || width > kWidest) throw FormatError("a width is too large");
    }
    if (!item.empty() && item.front() != ':') throw FormatError("a colon or a closing brace is missing");

    const size_t start = text.size();
    arguments[index].AppendTo(text, item.substr(item.empty() ? 0 : 1));
    if (width == 0) return;
    const size_t length = Utf16Length(std::string_view(text).substr(start));
    const auto wanted = size_t(std::abs(width));
    if (length < wanted) text.insert(width > 0 ? start : text.size(), wanted - length, ' ');
}

std::string Filled(std::string_view format, std::span<const FormatArgument> arguments) {
    std::string text;
    while (true) {
        const auto brace = std::find_if(format.begin(), format.end(), [](char c) { return c == '{' || c == '}'; });
        text.append(format.begin(), brace);
        format = {brace, format.end()};
        if (format.empty()) return text;
        if (format.size() > 1 && format[1] == format[0]) {
            text += format[0];
            format.remove_prefix(2);
            continue;
        }
        const size_t end = format.find('}');
        if (end == 0 || end == std::string_view::npos) throw FormatError("a brace stands alone");
        AppendItem(text, format.substr(1, end - 1), arguments);
        format.remove_prefix(end + 1);
    }
}

}  // namespace

void FormatArgument::AppendTo(std::string& text, std::string_view pattern) const {
    switch (_kind) {
        case Kind::Text: text += _text; break;
        case Kind::Signed:
        case Kind::Unsigned: AppendInteger(text, pattern); break;
        case Kind::Real: AppendRealText(text, _real, _size == sizeof(float), pattern); break;
        case Kind::Big: AppendBigText(text, *static_cast<const BigInt*>(_object), pattern); break;
        case Kind::Printable: text += _print(_object, pattern); break;
    }
}

void FormatArgument::AppendInteger(std::string& text, std::string_view pattern) const {
    if (!_text.empty() && (pattern.empty() || pattern == "G" || pattern == "g")) {
        text += _text;
        return;
    }
    AppendIntegerText(text, _bits, _kind == Kind::Signed && int64_t(_bits) < 0, _size, pattern);
}

std::string Format(std::string_view format, std::initializer_list<FormatArgument> arguments) {
    return Format(format, std::span(arguments.begin(), arguments.size()));
}

std::string Format(std::string_view format, std::span<const FormatArgument> arguments) {
    try {
        return Filled(format, arguments);
    } catch (const FormatError& error) {
        throw FormatError("format \"" + std::string(format) + "\": " + error.what());
    }
}

std::string FormatValue(const FormatArgument& value, std::string_view pattern) {
    std::string text;
    value.AppendTo(text, pattern);
    return text;
}

size_t detail::LiteralSize(std::string_view pattern) {
    const char first = pattern.front();
    if (first != '\\' && first != '\'' && first != '"') return 0;
    const size_t last = first == '\\' ? 1 : pattern.find(first, 1);
    if (last >= pattern.size()) throw FormatError("a pattern ends within a literal");
    return last + 1;
}

void detail::AppendLiteral(std::string& text, std::string_view literal) {
    text += literal.substr(1, literal.front() == '\\' ? 1 : literal.size() - 2);
}
