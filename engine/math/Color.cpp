/*
 * Turns text into colors and back. Parse tries the forms of ParseHtml first, a # with hex digits
 * or a name, and then three or four numbers between spaces, the form ToString writes. The target
 * is written only on success.
 */
#include "engine/math/Color.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include <fmt/core.h>

#include "engine/base/Fields.h"

namespace {

// Names must be lower case here, because only the given text is lowered for the comparison.
constexpr std::pair<std::string_view, uint32_t> kNamed[] = {
    {"aqua", 0x00ffff},      {"black", 0x000000},   {"blue", 0x0000ff},    {"brown", 0xa52a2a},  {"cyan", 0x00ffff},
    {"darkblue", 0x00008b},  {"fuchsia", 0xff00ff}, {"gray", 0x808080},    {"green", 0x008000},  {"grey", 0x808080},
    {"lightblue", 0xadd8e6}, {"lime", 0x00ff00},    {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},
    {"olive", 0x808000},     {"orange", 0xffa500},  {"purple", 0x800080},  {"red", 0xff0000},    {"silver", 0xc0c0c0},
    {"teal", 0x008080},      {"white", 0xffffff},   {"yellow", 0xffff00}};

bool ParseDigits(std::string_view digits, Color& color) {
    if (digits.size() != 3 && digits.size() != 4 && digits.size() != 6 && digits.size() != 8) return false;
    // Short forms have one digit per channel, divided by 15 instead of 255: 8 gives 8 / 15, the
    // same as 88 with 136 / 255. Without alpha digits the 1 stays.
    const size_t width = digits.size() <= 4 ? 1 : 2;
    float channels[] = {1, 1, 1, 1};
    for (size_t i = 0; i * width < digits.size(); ++i) {
        const char* first = digits.data() + i * width;
        uint8_t value = 0;
        // Stopping early means a character that is no hex digit, as in 1g.
        if (std::from_chars(first, first + width, value, 16).ptr != first + width) return false;
        channels[i] = float(value) / (width == 1 ? 15 : 255);
    }
    color = {channels[0], channels[1], channels[2], channels[3]};
    return true;
}

}  // namespace

bool Color::ParseHtml(std::string_view text, Color& color) {
    if (text.starts_with('#')) return ParseDigits(text.substr(1), color);
    for (const auto& [name, rgb] : kNamed) {
        if (!std::ranges::equal(text, name, {}, [](unsigned char letter) { return std::tolower(letter); })) continue;
        color = Hex(rgb);
        return true;
    }
    return false;
}

bool Color::Parse(std::string_view text, Color& color) {
    if (ParseHtml(text, color)) return true;
    float channels[] = {1, 1, 1, 1};
    size_t count = 0;
    while (!text.empty()) {
        const std::string_view word = text.substr(0, text.find(' '));
        // The last word has no space after it, hence the min.
        text.remove_prefix(std::min(word.size() + 1, text.size()));
        // Doubled spaces give empty words, which are skipped. The count is tested first, so a
        // fifth word fails before it could be written past the array.
        if (!word.empty() && (count == 4 || !ParseValue(word, channels[count++]))) return false;
    }
    if (count < 3) return false;
    color = {channels[0], channels[1], channels[2], channels[3]};
    return true;
}

std::string Color::ToString() const { return fmt::format("{} {} {} {}", r, g, b, a); }
