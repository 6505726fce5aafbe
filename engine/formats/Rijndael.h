#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Rijndael in CBC mode with PKCS#7 padding, for the blocks of 32 bytes that AES left out. A block is as long as the
/// vector: 32 bytes, or 16, with which it is AES. The key has 16, 24 or 32 bytes; other sizes give none. Both work
/// in place, so move a long text in.
struct Rijndael {
    static std::optional<std::string> Encrypt(std::string plain, std::string_view key, std::string_view vector);
    /// None also unless the bytes are whole blocks whose padding checks out.
    static std::optional<std::string> Decrypt(std::string cipher, std::string_view key, std::string_view vector);
};
