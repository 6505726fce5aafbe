/*
 * Encrypts text under a password into Base64 and back, optionally through gzip, and makes keyed
 * hashes. Encode compresses or copies the text, encrypts it, puts a random prefix in front and
 * converts the whole to Base64; Decode takes the same steps backwards and needs the same password,
 * phase and isZip. Both answer any std::exception with an empty string, whereas XOR and Decompress
 * let theirs out to the caller.
 */
#include "client/DOduradira/Util/EncodeUtil.h"

#include <cstring>
#include <stdexcept>

#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Guid.h"
#include "engine/formats/Gzip.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/Rijndael.h"
#include "engine/values/Unicode.h"

namespace {

constexpr size_t kPrefixSize = 16;
constexpr size_t kKeySize = 16;
constexpr size_t kBlockSize = 32;

// Unlike a plain memset, explicit_bzero is not optimised away when the string is about to be
// destroyed.
void Wipe(std::string& bytes) { explicit_bzero(bytes.data(), bytes.size()); }

struct CipherKeys {
    CipherKeys(std::string_view password, int phase) {
        const Secrets& secrets = Outside<Secrets>();
        std::string material;
        // Each UTF-16 unit outside ASCII becomes one '?', so a character that needs a surrogate
        // pair gives two. Another mapping would give other keys, and text encoded earlier could
        // not be decoded.
        for (const char16_t unit : ToUtf16(password)) material += unit < 0x80 ? char(unit) : '?';
        material.append(std::to_string(phase)).append(secrets.Get("keyMaterialConstant"));
        // substr quietly yields less when the material is short; XOR then throws over the unequal
        // lengths, and Encode or Decode answers with an empty string.
        key = EncodeUtil::XOR(std::string_view(material).substr(0, kKeySize), secrets.GetBytes("keyMask", kKeySize));
        vector =
            EncodeUtil::XOR(std::string_view(material).substr(0, kBlockSize), secrets.GetBytes("ivMask", kBlockSize));
        Wipe(material);
    }
    ~CipherKeys() {
        Wipe(key);
        Wipe(vector);
    }

    std::string key, vector;
};

/// Random digits as UTF-16, which no reader looks at.
std::string MakePrefix() {
    const std::string digits = EncodeUtil::Hash(Guid::Random().ToDigits());
    std::string prefix(kPrefixSize, '\0');
    // Only the even bytes are filled, so eight digits take up all 16 bytes: '3' and 'a' become 33
    // 00 61 00.
    for (size_t i = 0; i < kPrefixSize / 2; ++i) prefix[2 * i] = digits[i];
    return prefix;
}

std::string CopyWithRoomToGrow(std::string_view text) {
    std::string copy;
    // Leaves space for the prefix and a block of padding, so that the string can grow by both
    // without a new allocation.
    copy.reserve(kPrefixSize + text.size() + kBlockSize);
    copy = text;
    return copy;
}

std::string AsText(std::string bytes) {
    DropByteOrderMark(bytes);
    return ToValidUtf8(std::move(bytes));
}

}  // namespace

std::string EncodeUtil::Hash(std::string_view text) {
    return ToHex(Sha256(std::string(text) + Outside<Secrets>().Get("hashKey")));
}

std::string EncodeUtil::Encode(std::string_view input, std::string_view password, int phase, bool isZip) {
    try {
        const CipherKeys keys(password, phase);
        std::string bytes = isZip ? Compress(input) : CopyWithRoomToGrow(input);
        // value() throws when encryption gave nothing, which the handler below turns into the
        // empty answer.
        bytes = Rijndael::Encrypt(std::move(bytes), keys.key, keys.vector).value();
        // The prefix goes in after encryption and stays outside the cipher text, which is why
        // Decode removes it before decrypting.
        return ToBase64(bytes.insert(0, MakePrefix()));
    } catch (const std::exception&) {
        return "";
    }
}

std::string EncodeUtil::Decode(std::string_view base64, std::string_view password, int phase, bool isZip) {
    try {
        const CipherKeys keys(password, phase);
        std::optional<std::string> bytes = FromBase64(base64);
        if (!bytes || bytes->size() < kPrefixSize) return "";
        bytes->erase(0, kPrefixSize);
        auto plain = Rijndael::Decrypt(std::move(*bytes), keys.key, keys.vector);
        if (!plain) return "";
        // Text encoded without gzip makes Decompress throw if isZip is set here, and so ends as an
        // empty string.
        return isZip ? Decompress(*plain) : AsText(std::move(*plain));
    } catch (const std::exception&) {
        return "";
    }
}

const std::string& EncodeUtil::StoragePassword() { return Outside<Secrets>().Get("storagePassword"); }
int EncodeUtil::StoragePhase() { return Outside<Secrets>().GetNumber("storagePhase"); }

std::string EncodeUtil::XOR(std::string_view arr1, std::string_view arr2) {
    if (arr1.size() != arr2.size()) throw std::invalid_argument("arr1 and arr2 are not the same length");
    std::string mixed(arr1);
    for (size_t i = 0; i < mixed.size(); ++i) mixed[i] ^= arr2[i];
    return mixed;
}

std::string EncodeUtil::Compress(std::string_view text) { return ToGzip(text); }

std::string EncodeUtil::Decompress(std::string_view compressed) {
    std::optional<std::string> bytes = FromGzip(compressed);
    if (!bytes) throw std::runtime_error("The gzip stream is damaged or too large");
    // The bytes are treated as text: a byte order mark is dropped and invalid UTF-8 altered, so
    // binary data would not come back unchanged.
    return AsText(std::move(*bytes));
}
