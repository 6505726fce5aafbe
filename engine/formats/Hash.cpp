#include "engine/formats/Hash.h"

#include <stdexcept>

#include <openssl/evp.h>
#include <openssl/hmac.h>

namespace {

std::string Digest(const EVP_MD* method, std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, method, nullptr)) {
        throw std::runtime_error(std::string("This machine does not offer ") + EVP_MD_get0_name(method));
    }
    return {digest, digest + size};
}

}  // namespace

std::string Md5(std::string_view bytes) { return Digest(EVP_md5(), bytes); }
std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }
std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

std::string HmacSha1(std::string_view key, std::string_view bytes) {
    const char* keyBytes = key.empty() ? "" : key.data();  // null would mean "no key", not an empty one
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!HMAC(EVP_sha1(), keyBytes, int(key.size()), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
              digest, &size)) {
        throw std::runtime_error("This machine does not offer HMAC with SHA1");
    }
    return {digest, digest + size};
}
