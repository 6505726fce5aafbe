#pragma once

#include <string>
#include <string_view>

/// The client's protection for texts that it stores or receives. Others write the same form, so no byte of it may
/// change. Its keys are Secrets. For any thread.
struct EncodeUtil {
    /// 64 hexadecimal digits.
    static std::string Hash(std::string_view text);

    /// Base64 of a random prefix of 16 bytes and the cipher text. Empty on failure.
    static std::string Encode(std::string_view input, std::string_view password, int phase, bool isZip);
    /// Valid UTF-8, whatever it is given. Empty on failure.
    static std::string Decode(std::string_view base64, std::string_view password, int phase, bool isZip);

    /// Those of the text files, the stored login ids and the notices.
    static const std::string& StoragePassword();
    static int StoragePhase();

    /// Throws std::invalid_argument for different lengths.
    static std::string XOR(std::string_view arr1, std::string_view arr2);

    static std::string GZIP_Encode(std::string_view text) { return Compress(text); }
    static std::string Compress(std::string_view text);
    /// Throws std::runtime_error for what is no whole gzip stream.
    static std::string Decompress(std::string_view compressed);
};
