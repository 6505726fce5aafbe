#include "engine/formats/Base64.h"

#include <algorithm>
#include <array>
#include <cstdint>

namespace {

constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

/// -1 for what is no digit, which leaves a whole group negative.
constexpr std::array<int8_t, 256> kDigits = [] {
    std::array<int8_t, 256> digits;
    digits.fill(-1);
    for (int8_t digit = 0; digit < 64; ++digit) digits[kAlphabet[digit]] = digit;
    return digits;
}();

void EncodeGroup(const char* bytes, char* text) {
    const uint32_t group = uint8_t(bytes[0]) << 16 | uint8_t(bytes[1]) << 8 | uint8_t(bytes[2]);
    for (int i = 0; i < 4; ++i) text[i] = kAlphabet[group >> (18 - 6 * i) & 63];
}

bool DecodeGroup(const char* text, char* bytes) {
    int32_t group = 0;
    for (int i = 0; i < 4; ++i) group |= kDigits[uint8_t(text[i])] << (18 - 6 * i);
    for (int i = 0; i < 3; ++i) bytes[i] = char(group >> (16 - 8 * i));
    return group >= 0;
}

std::optional<std::string> DecodeUnbroken(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    if (text.empty()) return bytes;

    char* next = bytes.data();
    for (; text.size() > 4; text.remove_prefix(4), next += 3) {
        if (!DecodeGroup(text.data(), next)) return std::nullopt;
    }
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    char last[] = "AAAA";
    text.copy(last, 4 - padding);
    if (!DecodeGroup(last, next)) return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    char* next = text.data();
    for (; bytes.size() >= 3; bytes.remove_prefix(3), next += 4) EncodeGroup(bytes.data(), next);
    if (bytes.empty()) return text;

    char last[3] = {};
    bytes.copy(last, bytes.size());
    EncodeGroup(last, next);
    std::fill(next + bytes.size() + 1, next + 4, '=');
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (auto bytes = DecodeUnbroken(text)) return bytes;
    std::string unbroken(text);
    std::erase_if(unbroken, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    return DecodeUnbroken(unbroken);
}
