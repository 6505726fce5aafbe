#pragma once

#include <string>
#include <string_view>
#include <vector>

// All texts are UTF-8. Views that are answered point into the text that was given.

constexpr bool IsAsciiDigit(char letter) { return letter >= '0' && letter <= '9'; }
constexpr bool IsAsciiLetter(char letter) { return (letter | 32) >= 'a' && (letter | 32) <= 'z'; }

/// Without white space, of any script, at its ends.
std::string_view Trim(std::string_view text);
std::string_view TrimStart(std::string_view text);
std::string_view TrimEnd(std::string_view text);
/// Without any of these ASCII characters at its ends.
std::string_view Trim(std::string_view text, std::string_view characters);
/// Empty, or only white space.
bool IsBlank(std::string_view text);

enum class EmptyPieces { Keep, Drop };

std::vector<std::string_view> Split(std::string_view text, std::string_view separator,
                                    EmptyPieces empty = EmptyPieces::Keep);
/// At each of these ASCII characters.
std::vector<std::string_view> SplitAtAny(std::string_view text, std::string_view characters,
                                         EmptyPieces empty = EmptyPieces::Keep);

template <class Texts> std::string Join(const Texts& texts, std::string_view separator) {
    std::string joined;
    std::string_view before;
    for (const auto& text : texts) {
        joined.append(before).append(text);
        before = separator;
    }
    return joined;
}

/// From left to right; what was put in is not searched again. An empty `from` is never found.
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

/// Every byte but ASCII letters, digits and "-._~" as "%XX".
std::string EscapeUrl(std::string_view text);
/// A "%" without two hexadecimal digits stays, and so does a "+".
std::string UnescapeUrl(std::string_view text);
