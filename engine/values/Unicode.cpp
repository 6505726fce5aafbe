/*
 * Decodes, checks, converts and compares UTF-8 text, with utf8proc for the character data. Nearly
 * all of it rests on two steps: TakeCodePoint shortens a view by one code point, and
 * AppendCodePoint writes one to a string. A malformed byte is read alone as U+FFFD, so loops over
 * a text advance by at least one byte and end on any input. Case changes and conversions are built
 * from these steps, while folding and normal forms go through Mapped.
 */
#include "engine/values/Unicode.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <new>

#include <utf8proc.h>

namespace {

// From kFirstPair on a code point takes two UTF-16 units, a high surrogate and then a low one.
constexpr char32_t kFirstHighSurrogate = 0xd800, kFirstLowSurrogate = 0xdc00, kFirstPair = 0x10000;

const uint8_t* BytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
size_t UnitsOf(char32_t code) { return code < kFirstPair ? 1 : 2; }
utf8proc_category_t CategoryOf(char32_t code) { return utf8proc_category(int32_t(code)); }

char32_t Upper(char32_t code) {
    if (code < 0x80) return code >= 'a' && code <= 'z' ? code - 32 : code;
    if (code == U'ß') return code;  // its capital is not in common use
    return char32_t(utf8proc_toupper(int32_t(code)));
}

char32_t Lower(char32_t code) {
    if (code < 0x80) return code >= 'A' && code <= 'Z' ? code + 32 : code;
    return char32_t(utf8proc_tolower(int32_t(code)));
}

template <class Change> std::string EachChanged(std::string_view text, Change change) {
    std::string changed;
    // Only a first guess, as a changed code point can take more or fewer bytes than before.
    changed.reserve(text.size());
    while (!text.empty()) AppendCodePoint(changed, change(TakeCodePoint(text)));
    return changed;
}

std::string Mapped(std::string_view text, int options) {
    // utf8proc_map refuses malformed UTF-8, so bad bytes are replaced first. That leaves bad input
    // out as a cause of the negative size below.
    const std::string valid = EachChanged(text, [](char32_t code) { return code; });
    uint8_t* bytes = nullptr;
    const auto size = utf8proc_map(BytesOf(valid), std::ssize(valid), &bytes, static_cast<utf8proc_option_t>(options));
    if (size < 0) throw std::bad_alloc();
    // The library allocates the result with malloc. The owner frees it after the copy, and also if
    // building the string throws.
    const std::unique_ptr<uint8_t, void (*)(void*)> owner(bytes, std::free);
    return {reinterpret_cast<const char*>(bytes), size_t(size)};
}

/// Eight bytes at a time, since long texts are mostly ASCII.
void SkipAscii(std::string_view& text) {
    for (uint64_t bytes = 0; text.size() >= sizeof bytes; text.remove_prefix(sizeof bytes)) {
        // Copied, since the text need not be aligned for a uint64_t.
        std::memcpy(&bytes, text.data(), sizeof bytes);
        // The mask holds the top bit of each byte, which no ASCII byte has set. The loop below
        // then passes the ASCII bytes that remain before the first other one.
        if (bytes & 0x8080808080808080) break;
    }
    while (!text.empty() && uint8_t(text.front()) < 0x80) text.remove_prefix(1);
}

}  // namespace

char32_t TakeCodePoint(std::string_view& text) {
    int32_t code = uint8_t(text.front());
    // A size of 0 or less means malformed input, of which just one byte is taken: E2 82 41 reads
    // as U+FFFD, U+FFFD, "A".
    const auto size = code < 0x80 ? 1 : utf8proc_iterate(BytesOf(text), std::ssize(text), &code);
    text.remove_prefix(size > 0 ? size_t(size) : 1);
    return size > 0 ? char32_t(code) : kReplacementCharacter;
}

char32_t TakeLastCodePoint(std::string_view& text) {
    // Steps back over at most three continuation bytes (10xxxxxx) to where the code point should
    // begin, and not past the start of the text.
    size_t size = 1;
    while (size < 4 && size < text.size() && (text[text.size() - size] & 0xc0) == 0x80) ++size;
    std::string_view last = text.substr(text.size() - size);
    const char32_t code = TakeCodePoint(last);
    // The guess holds only if decoding used up the whole slice. For "A" followed by a stray 0x80
    // it takes just the "A", so the last byte alone is removed and read as U+FFFD.
    text.remove_suffix(last.empty() ? size : 1);
    return last.empty() ? code : kReplacementCharacter;
}

void AppendCodePoint(std::string& text, char32_t code) {
    if (code < 0x80) return text.push_back(char(code));
    // Surrogates and values above U+10FFFF have no UTF-8 form, so what is appended stays
    // well-formed.
    if (!utf8proc_codepoint_valid(int32_t(code))) code = kReplacementCharacter;
    uint8_t bytes[4];
    const auto size = utf8proc_encode_char(int32_t(code), bytes);
    text.append(reinterpret_cast<const char*>(bytes), size_t(size));
}

bool IsValidUtf8(std::string_view text) {
    for (SkipAscii(text); !text.empty(); SkipAscii(text)) {
        const size_t before = text.size();
        // A U+FFFD that really stands in the text is valid and takes three bytes; only one that
        // took a single byte marks a malformed one.
        if (TakeCodePoint(text) == kReplacementCharacter && text.size() + 1 == before) return false;
    }
    return true;
}

std::string ToValidUtf8(std::string text) { return IsValidUtf8(text) ? std::move(text) : ToUtf8(ToCodePoints(text)); }

std::string_view WithoutByteOrderMark(std::string_view text) {
    constexpr std::string_view kMark = "\ufeff";
    return text.starts_with(kMark) ? text.substr(kMark.size()) : text;
}

// The difference in size is the mark's length, or 0 without a mark, which erases nothing.
void DropByteOrderMark(std::string& text) { text.erase(0, text.size() - WithoutByteOrderMark(text).size()); }

std::u32string ToCodePoints(std::string_view text) {
    std::u32string codes;
    while (!text.empty()) codes += TakeCodePoint(text);
    return codes;
}

std::string ToUtf8(std::u32string_view codes) {
    std::string text;
    for (const char32_t code : codes) AppendCodePoint(text, code);
    return text;
}

size_t Utf16Length(std::string_view text) {
    size_t units = 0;
    while (!text.empty()) units += UnitsOf(TakeCodePoint(text));
    return units;
}

// In "a😀b" unit 0 is at byte 0, units 1 and 2 are both at byte 1, unit 3 is at byte 5, and from
// unit 4 on the answer is the size, 6.
size_t OffsetOfUtf16(std::string_view text, size_t unit) {
    size_t passed = 0;
    for (std::string_view rest = text; !rest.empty();) {
        // Taken before TakeCodePoint shortens `rest`, so that it is the start of the code point
        // and not its end.
        const size_t offset = text.size() - rest.size();
        passed += UnitsOf(TakeCodePoint(rest));
        if (passed > unit) return offset;
    }
    return text.size();
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t code = TakeCodePoint(text);
        // U+1F600 less 0x10000 is 0xF600, whose upper bits 0x3D give D83D. The low ten bits,
        // 0x200, are the same with or without the subtraction and give DE00.
        if (code >= kFirstPair) units += char16_t(kFirstHighSurrogate + ((code - kFirstPair) >> 10));
        units += char16_t(code >= kFirstPair ? kFirstLowSurrogate + (code & 0x3ff) : code);
    }
    return units;
}

std::string ToUtf8(std::u16string_view units) {
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t code = units[i];
        // A surrogate without its partner is no pair; it goes on alone to AppendCodePoint, which
        // writes U+FFFD.
        const bool isPair = (code & 0xfc00) == kFirstHighSurrogate && i + 1 < units.size() &&
                            (units[i + 1] & 0xfc00) == kFirstLowSurrogate;
        if (isPair) code = kFirstPair + ((code & 0x3ff) << 10 | (units[++i] & 0x3ff));
        AppendCodePoint(text, code);
    }
    return text;
}

bool IsWhiteSpace(char32_t code) {
    // Tab to carriage return and U+0085 are control characters by category, so the test below
    // would miss them.
    if (code <= 0x85) return code == ' ' || (code >= '\t' && code <= '\r') || code == 0x85;
    const utf8proc_category_t category = CategoryOf(code);
    // Relies on the library's order of categories: space, line and paragraph separators follow one
    // another. The no-break space counts, the zero-width space, a format character, does not.
    return category >= UTF8PROC_CATEGORY_ZS && category <= UTF8PROC_CATEGORY_ZP;
}

bool IsLetter(char32_t code) {
    const utf8proc_category_t category = CategoryOf(code);
    // The five letter categories, upper, lower, title, modifier and other, are neighbours in the
    // library's enum.
    return category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_LO;
}

// Decimal digits of any script, but not "²", which is in another number category.
bool IsDigit(char32_t code) { return CategoryOf(code) == UTF8PROC_CATEGORY_ND; }
bool IsFormatSign(char32_t code) { return CategoryOf(code) == UTF8PROC_CATEGORY_CF; }

std::string ToUpper(std::string_view text) { return EachChanged(text, Upper); }
std::string ToLower(std::string_view text) { return EachChanged(text, Lower); }
std::string FoldCase(std::string_view text) { return Mapped(text, UTF8PROC_CASEFOLD); }
std::string ToNfc(std::string_view text) { return Mapped(text, UTF8PROC_STABLE | UTF8PROC_COMPOSE); }
std::string ToNfkc(std::string_view text) { return Mapped(text, UTF8PROC_STABLE | UTF8PROC_COMPOSE | UTF8PROC_COMPAT); }

// Unlike FoldCase it maps one code point to one, so "Maße" and "MASSE" differ here. Malformed
// bytes all compare as U+FFFD, so texts with different bad bytes can be equal.
int CompareIgnoringCase(std::string_view a, std::string_view b) {
    while (!a.empty() && !b.empty()) {
        const char32_t left = Upper(TakeCodePoint(a)), right = Upper(TakeCodePoint(b));
        if (left != right) return left < right ? -1 : 1;
    }
    // At least one text is used up here, and the one with something left is the greater: "ab"
    // against "abc" gives 0 - 1 = -1.
    return int{!a.empty()} - int{!b.empty()};
}
