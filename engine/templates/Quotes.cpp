#include "engine/templates/Quotes.h"

#include <algorithm>

#include "engine/values/Strings.h"

namespace detail::templates {

namespace {

constexpr size_t kNoQuote = std::string_view::npos;
constexpr std::string_view kEscaped = "\"\\\n\r\t", kEscapes = "\"\\nrt";

}  // namespace

bool OpensQuote(std::string_view text, size_t position) {
    return text[position] == '"' && (position == 0 || std::string_view(" \t|.=").find(text[position - 1]) != kNoQuote);
}

size_t EndOfQuote(std::string_view text, size_t position) {
    for (size_t i = position + 1; i < text.size(); i += text[i] == '\\' ? 2 : 1) {
        if (text[i] == '"') return i + 1;
    }
    return kNoQuote;
}

std::vector<std::string_view> SplitOutsideQuotes(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    size_t start = 0;
    for (size_t i = 0; i < text.size(); i = OpensQuote(text, i) ? EndOfQuote(text, i) : i + 1) {
        if (text[i] != separator) continue;
        pieces.push_back(Trim(text.substr(start, i - start), " \t"));
        start = i + 1;
    }
    pieces.push_back(Trim(text.substr(start), " \t"));
    return pieces;
}

std::vector<std::string_view> WordsOf(std::string_view text) {
    std::vector<std::string_view> words = SplitOutsideQuotes(text, ' ');
    std::erase(words, "");
    return words;
}

std::string Unquote(std::string_view text) {
    if (!text.starts_with('"') || EndOfQuote(text, 0) != text.size()) return std::string(text);
    std::string plain;
    for (size_t i = 1; i + 1 < text.size(); ++i) {
        const size_t escape = text[i] == '\\' ? kEscapes.find(text[i + 1]) : kNoQuote;
        plain += escape != kNoQuote ? kEscaped[escape] : text[i];
        if (escape != kNoQuote) ++i;
    }
    return plain;
}

}  // namespace detail::templates
