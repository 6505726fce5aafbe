#include "engine/formats/Guid.h"

#include <algorithm>

#include "engine/formats/Hex.h"
#include "engine/formats/SecureRandom.h"

Guid Guid::Random() {
    Guid guid = FromBytes(SecureRandomBytes(sizeof _bytes));
    guid._bytes[6] = char((guid._bytes[6] & 0x0f) | 0x40);  // version 4 and the variant of RFC 4122
    guid._bytes[8] = char((guid._bytes[8] & 0x3f) | 0x80);
    return guid;
}

Guid Guid::FromBytes(std::string_view bytes) {
    Guid guid;
    bytes.copy(guid._bytes, sizeof _bytes);
    std::reverse(guid._bytes, guid._bytes + 4);
    std::reverse(guid._bytes + 4, guid._bytes + 6);
    std::reverse(guid._bytes + 6, guid._bytes + 8);
    return guid;
}

std::string Guid::ToString() const {
    std::string text = ToDigits();
    for (const size_t place : {20, 16, 12, 8}) text.insert(place, 1, '-');
    return text;
}

std::string Guid::ToDigits() const { return ToHex({_bytes, sizeof _bytes}); }
