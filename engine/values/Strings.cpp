/*
 * Trims, splits, replaces and percent-encodes UTF-8 text. Trimming and splitting answer views into
 * the caller's buffer, which must outlive them, while replacing and URL coding build new strings.
 * Both splitters share one loop and differ in the search they hand it. The white space functions
 * decode code points, the others work on bytes.
 */
#include "engine/values/Strings.h"

#include <charconv>

#include "engine/values/Unicode.h"

namespace {

constexpr size_t kNowhere = std::string_view::npos;

// `find` gets what is left and answers the offset of the next separator, or npos. "a,,b" gives
// "a", "", "b" with Keep, and "a", "b" with Drop.
template <class Find>
std::vector<std::string_view> SplitWhere(std::string_view text, size_t separatorSize, EmptyPieces empty, Find find) {
    std::vector<std::string_view> pieces;
    while (true) {
        const size_t end = find(text);
        const std::string_view piece = text.substr(0, end);
        if (!piece.empty() || empty == EmptyPieces::Keep) pieces.push_back(piece);
        // Must come before the cut, where npos plus the separator's size would wrap around.
        if (end == kNowhere) return pieces;
        text.remove_prefix(end + separatorSize);
    }
}

}  // namespace

std::string_view Trim(std::string_view text) {
    // A byte of a longer code point fails one of the two tests, whether char is signed or not.
    const auto isVisibleAscii = [](char letter) { return letter > ' ' && letter < 127; };
    if (text.empty() || (isVisibleAscii(text.front()) && isVisibleAscii(text.back()))) return text;
    return TrimEnd(TrimStart(text));
}

std::string_view TrimStart(std::string_view text) {
    for (std::string_view rest = text; !rest.empty() && IsWhiteSpace(TakeCodePoint(rest));) text = rest;
    return text;
}

std::string_view TrimEnd(std::string_view text) {
    for (std::string_view rest = text; !rest.empty() && IsWhiteSpace(TakeLastCodePoint(rest));) text = rest;
    return text;
}

std::string_view Trim(std::string_view text, std::string_view characters) {
    const size_t first = text.find_first_not_of(characters);
    // Once `first` is found the second search cannot fail: "--a-" without "-" has both at 2, so
    // the length is 1.
    return first == kNowhere ? text.substr(0, 0) : text.substr(first, text.find_last_not_of(characters) + 1 - first);
}

bool IsBlank(std::string_view text) { return TrimStart(text).empty(); }

std::vector<std::string_view> Split(std::string_view text, std::string_view separator, EmptyPieces empty) {
    // An empty separator would be found at offset 0 forever, so it counts as absent and the text
    // stays whole.
    return SplitWhere(text, separator.size(), empty,
                      [&](std::string_view rest) { return separator.empty() ? kNowhere : rest.find(separator); });
}

std::vector<std::string_view> SplitAtAny(std::string_view text, std::string_view characters, EmptyPieces empty) {
    return SplitWhere(text, 1, empty, [&](std::string_view rest) { return rest.find_first_of(characters); });
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    std::string replaced;
    for (size_t found; !from.empty() && (found = text.find(from)) != kNowhere;) {
        replaced.append(text.substr(0, found)).append(to);
        text.remove_prefix(found + from.size());
    }
    replaced.append(text);
    return replaced;
}

std::string EscapeUrl(std::string_view text) {
    constexpr std::string_view kHexDigits = "0123456789ABCDEF", kHarmless = "-._~";
    std::string escaped;
    for (const char letter : text) {
        if (IsAsciiLetter(letter) || IsAsciiDigit(letter) || kHarmless.find(letter) != kNowhere) {
            escaped += letter;
        } else {
            // The masks undo the sign extension of a negative char: byte 0xE9 gives "%E9".
            escaped += {'%', kHexDigits[letter >> 4 & 15], kHexDigits[letter & 15]};
        }
    }
    return escaped;
}

std::string UnescapeUrl(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        unsigned char byte = 0;
        // Both digits must be used up: in "%4g" the parse stops after one, so the "%" is copied as
        // it stands.
        const bool isEscape = text.size() >= 3 && text[0] == '%' &&
                              std::from_chars(text.data() + 1, text.data() + 3, byte, 16).ptr == text.data() + 3;
        plain += isEscape ? char(byte) : text[0];
        text.remove_prefix(isEscape ? 3 : 1);
    }
    return plain;
}
