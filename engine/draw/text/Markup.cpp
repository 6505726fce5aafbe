/*
 * Splits a text with tags into plain UTF-16 units and one mark for each unit, which holds its
 * colour, size, boldness and byte in the given text. Parse goes through the bytes once: at a "<"
 * it offers what follows to OpenTags, and what that refuses is written out as ordinary text.
 * Everything else is decoded letter by letter and gets the mark of the tags open at that moment.
 */
#include "engine/draw/text/Markup.h"

#include <charconv>
#include <optional>

#include <strings.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace detail {
namespace {

// Counts the ">" too, so a tag has at most 31 bytes between its brackets; a longer one is shown as
// text.
constexpr size_t kLongestTag = 32;

/// The look's own for the names that it has. Green, blue and purple are the deep shades, which can be read on paper.
constexpr std::pair<std::string_view, Rgba> kColorsOfLook[] = {
    {"red", Rgba::Hex(0xe8566b)},   {"orange", Rgba::Hex(0xff7a45)}, {"yellow", Palette::kHoney},
    {"green", Rgba::Hex(0x4b9440)}, {"blue", Rgba::Hex(0x3a86c2)},   {"purple", Rgba::Hex(0x7c5fc0)},
    {"grey", Palette::kQuiet},      {"gray", Palette::kQuiet},       {"black", Palette::kInk}};

std::optional<Rgba> ColorOf(std::string_view value) {
    for (const auto& [name, color] : kColorsOfLook) {
        // Lengths are compared first, since strncasecmp stops at the name's length and would take
        // "reddish" for "red".
        if (value.size() == name.size() && strncasecmp(value.data(), name.data(), name.size()) == 0) return color;
    }
    Color color;
    return Color::ParseHtml(value, color) ? std::optional(Rgba::Of(color)) : std::nullopt;
}

/// The tags that are open. Each kind nests by itself, so ends in a wrong order do no harm.
class OpenTags {
public:
    // Keeps a reference, so the style must outlive this.
    explicit OpenTags(const TextStyle& style) : _style(style) {}

    /// What stands between "<" and ">". False if that is no markup.
    bool Take(std::string_view tag) {
        if (tag.starts_with('#')) return OpenColor(tag);
        if (tag.starts_with("color=")) return OpenColor(ValueOf(tag));
        if (tag.starts_with("size=")) return OpenSize(ValueOf(tag));
        // An end tag with nothing open is still swallowed, but changes nothing. Case matters, so
        // "<B>" stays text.
        if (tag == "b") ++_bolds;
        if (tag == "/b" && _bolds > 0) --_bolds;
        if (tag == "/color" && !_colors.empty()) _colors.pop_back();
        if (tag == "/size" && !_sizes.empty()) _sizes.pop_back();
        return tag == "b" || tag == "/b" || tag == "/color" || tag == "/size";
    }

    MarkedText::Mark MarkAt(size_t byte) const {
        return {uint32_t(byte), _colors.empty() ? _style.color : _colors.back(),
                PossibleSize(_sizes.empty() ? _style.size : _sizes.back()), _bolds > 0};
    }

private:
    static std::string_view ValueOf(std::string_view tag) {
        const std::string_view value = tag.substr(tag.find('=') + 1);
        const bool isQuoted = value.size() >= 2 && value.starts_with('"') && value.ends_with('"');
        return isQuoted ? value.substr(1, value.size() - 2) : value;
    }

    bool OpenColor(std::string_view value) {
        const std::optional<Rgba> color = ColorOf(value);
        if (color) _colors.push_back(*color);
        return color.has_value();
    }

    bool OpenSize(std::string_view value) {
        float size = 0;
        const char* end = value.data() + value.size();
        // The whole value must be a number, so "12px" is refused. An empty or overflowing one
        // leaves `size` at 0, and the negated test refuses that as well as NaN.
        if (std::from_chars(value.data(), end, size).ptr != end || !(size > 0)) return false;
        _sizes.push_back(size);
        return true;
    }

    const TextStyle& _style;
    std::vector<Rgba> _colors;
    std::vector<float> _sizes;
    int32_t _bolds = 0;
};

void Append(MarkedText& marked, char32_t letter, MarkedText::Mark mark) {
    if (letter == '\t') letter = ' ';
    if (letter != '\n' && (letter < ' ' || (letter >= 0x7f && letter < 0xa0))) return;
    if (U_IS_BMP(letter)) {
        marked.units += char16_t(letter);
    } else {
        marked.units += {U16_LEAD(letter), U16_TRAIL(letter)};
    }
    // Gives both halves of a surrogate pair the same mark, so that marks and units stay equally
    // long.
    marked.marks.resize(marked.units.size(), mark);
}

}  // namespace

MarkedText MarkedText::Parse(std::string_view text, const TextStyle& style) {
    MarkedText marked;
    marked.marks.reserve(text.size());
    OpenTags tags(style);
    for (size_t at = 0; at < text.size();) {
        if (style.hasMarkup && text[at] == '<') {
            const size_t length = text.substr(at + 1, kLongestTag).find('>');
            if (length != text.npos && tags.Take(text.substr(at + 1, length))) {
                // The 2 stands for the brackets: "<b>" has length 1 and takes 3 bytes.
                at += length + 2;
                continue;
            }
        }
        // Must come before the decoding, which moves `at` on to the next letter.
        const Mark mark = tags.MarkAt(at);
        UChar32 letter = 0;
        U8_NEXT_OR_FFFD(text, at, text.size(), letter);
        Append(marked, char32_t(letter), mark);
    }
    return marked;
}

}  // namespace detail
