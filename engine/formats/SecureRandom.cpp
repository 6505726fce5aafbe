#include "engine/formats/SecureRandom.h"

#include <stdexcept>

#include <openssl/rand.h>

std::string SecureRandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes_ex(nullptr, reinterpret_cast<unsigned char*>(bytes.data()), count, 0) != 1) {
        throw std::runtime_error("This machine has no source of random bytes");
    }
    return bytes;
}
