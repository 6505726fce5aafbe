#pragma once

#include <string>
#include <string_view>

/// What each byte that is no part of well-formed UTF-8 is read as.
inline constexpr char32_t kReplacementCharacter = 0xfffd;

/// Removes it from the text, which must not be empty.
char32_t TakeCodePoint(std::string_view& text);
char32_t TakeLastCodePoint(std::string_view& text);
void AppendCodePoint(std::string& text, char32_t code);

bool IsValidUtf8(std::string_view text);
/// With the replacement character for each byte that is no part of well-formed UTF-8.
std::string ToValidUtf8(std::string text);
std::string_view WithoutByteOrderMark(std::string_view text);
void DropByteOrderMark(std::string& text);
std::u32string ToCodePoints(std::string_view text);
std::string ToUtf8(std::u32string_view codes);

// Limits of names and messages count UTF-16 units, as the server does: two for a code point above U+FFFF.
size_t Utf16Length(std::string_view text);
/// Where this unit starts, in bytes; for the second of a pair where the pair starts, and at most the text's size.
size_t OffsetOfUtf16(std::string_view text, size_t unit);
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view units);

bool IsWhiteSpace(char32_t code);
bool IsLetter(char32_t code);
bool IsDigit(char32_t code);
/// Is not seen, but steers what stands around it: a joiner, a soft hyphen.
bool IsFormatSign(char32_t code);

/// Code point by code point, and alike in every language.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
/// What texts that differ only in case have in common; "Maße" and "MASSE" both become "masse".
std::string FoldCase(std::string_view text);
/// Below, at or above 0, by the code points of their upper case.
int CompareIgnoringCase(std::string_view a, std::string_view b);
inline bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return CompareIgnoringCase(a, b) == 0; }

/// Normal form C: letters and their marks as one code point wherever there is one.
std::string ToNfc(std::string_view text);
/// Normal form KC: also without differences of shape, such as letters of full width and ligatures.
std::string ToNfkc(std::string_view text);
