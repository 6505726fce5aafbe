#pragma once

#include <string>
#include <string_view>

/// An identifier of 128 bits.
class Guid {
public:
    static Guid Random();
    /// From the first 16 bytes, of which the first three groups are little-endian. Missing bytes count as 0.
    static Guid FromBytes(std::string_view bytes);

    std::string ToString() const;  // "00112233-4455-6677-8899-aabbccddeeff"
    std::string ToDigits() const;  // the same without hyphens

    bool operator==(const Guid&) const = default;

private:
    char _bytes[16] = {};  // in the order in which they are printed
};
