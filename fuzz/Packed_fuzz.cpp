/*
 * Checks that Base64 gives back what it was given, and that unpacking never yields more than the
 * limit.
 */
#include <cstdlib>

#include "engine/formats/Base64.h"
#include "engine/formats/Gzip.h"
#include "fuzz/Fuzz.h"

FUZZ(Packed) {
    constexpr size_t kLimit = 4096;
    if (FromBase64(ToBase64(input)) != input) std::abort();
    // Input that is Base64 is unpacked from its bytes, other input as it is.
    const std::string stream = FromBase64(input).value_or(std::string(input));
    for (const auto& bytes : {FromGzip(stream, kLimit), FromZlib(stream, kLimit)}) {
        if (bytes && bytes->size() > kLimit) std::abort();
    }
}
