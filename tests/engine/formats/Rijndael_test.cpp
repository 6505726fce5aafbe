/*
 * Checks Rijndael with blocks of 32 bytes against known results, and with blocks of 16 bytes
 * against Aes, which must agree with it byte for byte. The size of the vector decides the size of
 * the block. Both ciphers answer nullopt for bad sizes, and Rijndael is also shown to do so for
 * bad padding.
 */
#include "engine/formats/Rijndael.h"

#include <gtest/gtest.h>

#include "engine/formats/Aes.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"

namespace {

const std::string kKey = Md5("key");
// 32 bytes long, hence blocks of 256 bits wherever it is used whole; kKey has 16.
const std::string kVector = Sha256("vector");

TEST(Rijndael, GivesThePublishedBlocksOf256Bits) {
    const std::string pi = *FromHex("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
    const std::string e = *FromHex("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe");
    const std::string zeros(32, '\0');
    const struct {
        std::string plain, key, cipher;
    } cases[] = {
        {zeros, zeros.substr(0, 16), "a693b288df7dae5b1757640276439230db77c4cd7a871e24d6162e54af434891"},
        {pi, e.substr(0, 16), "7d15479076b69a46ffb3b3beae97ad8313f622f67fedb487de9f06b9ed9c8f19"},
        {pi, e.substr(0, 24), "5d7101727bb25781bf6715b0e6955282b9610e23a43c2eb062699f0ebf5887b2"},
        {pi, e, "a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"},
    };
    for (const auto& [plain, key, cipher] : cases) {
        // With a vector of zeros chaining changes nothing in the first block, so that block can be
        // compared with the bare cipher's result. The plain text fills its block exactly, and
        // padding adds a whole second one: 64 bytes.
        const std::string encrypted = Rijndael::Encrypt(plain, key, zeros).value();
        EXPECT_EQ(ToHex(encrypted.substr(0, 32)), cipher);
        EXPECT_EQ(encrypted.size(), 64u);
        EXPECT_EQ(Rijndael::Decrypt(encrypted, key, zeros), plain);
    }
}

TEST(Rijndael, ChainsAndPadsAsAesDoes) {
    const std::string vector = kVector.substr(0, 16);
    for (const size_t keySize : {16, 24, 32}) {
        const std::string key = Sha256("key").substr(0, keySize);
        // Lengths from 0 to 49 pass the block ends at 16, 32 and 48, where padding takes a full
        // block.
        for (std::string plain; plain.size() < 50; plain += char(plain.size() * 37)) {
            const std::string cipher = Aes::Encrypt(plain, key, vector).value();
            EXPECT_EQ(Rijndael::Encrypt(plain, key, vector), cipher);
            EXPECT_EQ(Rijndael::Decrypt(cipher, key, vector), plain);
            EXPECT_EQ(Aes::Decrypt(cipher, key, vector), plain);
        }
    }
}

TEST(Rijndael, RefusesBadPadding) {
    // A count of 0, a count of 33 in a block of 32, and a last byte of 3 where only two bytes are
    // 3.
    for (const std::string& end : {std::string(1, '\0'), std::string(32, 33), std::string("\2\3\3")}) {
        const std::string block = std::string(32 - end.size(), 'a') + end;
        // Encrypt adds a block of sound padding; cutting it off makes the crafted end the last
        // thing Decrypt sees.
        const std::string unpadded = Rijndael::Encrypt(block, kKey, kVector)->substr(0, 32);
        EXPECT_EQ(Rijndael::Decrypt(unpadded, kKey, kVector), std::nullopt);
    }
}

TEST(Rijndael, AndAesRefuseWrongSizes) {
    EXPECT_EQ(Rijndael::Encrypt("a", "short", kVector), std::nullopt);
    EXPECT_EQ(Rijndael::Encrypt("a", kKey, ""), std::nullopt);
    EXPECT_EQ(Aes::Encrypt("a", "short", kKey), std::nullopt);
    // The vector is the only thing wrong: 32 bytes, where Aes takes 16.
    EXPECT_EQ(Aes::Encrypt("a", kKey, kVector), std::nullopt);
    for (const std::string& cipher : {std::string(), std::string(33, 'a')}) {
        EXPECT_EQ(Rijndael::Decrypt(cipher, kKey, kVector), std::nullopt);
        EXPECT_EQ(Aes::Decrypt(cipher, kKey, kKey), std::nullopt);
    }
}

}  // namespace
