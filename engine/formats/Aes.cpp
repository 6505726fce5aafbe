#include "engine/formats/Aes.h"

#include <climits>
#include <memory>

#include <openssl/evp.h>

namespace {

constexpr size_t kBlockSize = 16;

const EVP_CIPHER* CipherFor(std::string_view key) {
    switch (key.size()) {
        case 16: return EVP_aes_128_cbc();
        case 24: return EVP_aes_192_cbc();
        case 32: return EVP_aes_256_cbc();
        default: return nullptr;
    }
}

const unsigned char* BytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::optional<std::string> Run(std::string_view input, std::string_view key, std::string_view vector, bool encrypts) {
    const EVP_CIPHER* cipher = CipherFor(key);
    if (!cipher || vector.size() != kBlockSize || input.size() > INT_MAX - kBlockSize) return std::nullopt;

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    std::string output(input.size() + kBlockSize, '\0');
    auto* const out = reinterpret_cast<unsigned char*>(output.data());
    int size = 0;
    int lastSize = 0;
    if (!context || !EVP_CipherInit_ex(context.get(), cipher, nullptr, BytesOf(key), BytesOf(vector), encrypts) ||
        !EVP_CipherUpdate(context.get(), out, &size, BytesOf(input), int(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + size, &lastSize)) {
        return std::nullopt;
    }
    output.resize(size + lastSize);
    return output;
}

}  // namespace

std::optional<std::string> Aes::Encrypt(std::string_view plain, std::string_view key, std::string_view vector) {
    return Run(plain, key, vector, true);
}

std::optional<std::string> Aes::Decrypt(std::string_view cipher, std::string_view key, std::string_view vector) {
    return Run(cipher, key, vector, false);
}
