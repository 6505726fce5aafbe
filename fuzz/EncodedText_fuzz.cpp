#include <cstdlib>

#include "client/DOduradira/Util/EncodeUtil.h"
#include "engine/formats/Base64.h"
#include "engine/values/Unicode.h"
#include "fuzz/Fuzz.h"

FUZZ(EncodedText) {
    // As it comes, as the bytes within the Base64, and as the bytes within the cipher, which chance would never reach.
    const std::string encoded = EncodeUtil::Encode(input, "fuzzing", 1, false);
    if (encoded.empty()) std::abort();
    for (const std::string& text : {std::string(input), ToBase64(input), encoded}) {
        for (const bool isZip : {false, true}) {
            if (!IsValidUtf8(EncodeUtil::Decode(text, "fuzzing", 1, isZip))) std::abort();
        }
    }
}
