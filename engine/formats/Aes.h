#pragma once

#include <optional>
#include <string>
#include <string_view>

/// AES in CBC mode with PKCS#7 padding. The key has 16, 24 or 32 bytes and the vector 16; other sizes give none.
struct Aes {
    static std::optional<std::string> Encrypt(std::string_view plain, std::string_view key, std::string_view vector);
    /// None also unless the bytes are whole blocks whose padding checks out.
    static std::optional<std::string> Decrypt(std::string_view cipher, std::string_view key, std::string_view vector);
};
