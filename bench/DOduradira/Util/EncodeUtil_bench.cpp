#include "client/DOduradira/Util/EncodeUtil.h"

#include <stdexcept>

#include <fmt/core.h>

#include "bench/Bench.h"
#include "engine/formats/Gzip.h"
#include "engine/formats/Rijndael.h"

BENCH(EncodeUtil) {
    std::string text;
    for (int i = 0; i < 5000; ++i) text += fmt::format("<row><id>{}</id><name>용 {}</name></row>", i, i * 7919 % 10007);
    const std::string key(16, 'k'), vector(32, 'v');

    for (const bool isZip : {true, false}) {
        const auto encode = [&] { return EncodeUtil::Encode(text, "measure", 100, isZip); };
        const auto encrypt = [&] { return *Rijndael::Encrypt(isZip ? ToGzip(text) : text, key, vector); };
        const std::string encoded = encode(), encrypted = encrypt();
        const auto decode = [&] { return EncodeUtil::Decode(encoded, "measure", 100, isZip); };
        const auto decrypt = [&] {
            const auto plain = Rijndael::Decrypt(encrypted, key, vector);
            Keep(isZip ? FromGzip(*plain)->size() : plain->size());
        };
        if (decode() != text) throw std::logic_error("The text does not come back");

        const std::string what = isZip ? "220 kB with gzip" : "220 kB";
        Compare({"encode " + what, 2}, encode, encrypt);
        Compare({"decode " + what, 2}, decode, decrypt);
    }
}
