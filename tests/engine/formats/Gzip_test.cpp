/*
 * Checks that gzip and zlib streams are unpacked, told apart, held to a size limit and refused
 * when cut or altered.
 */
#include "engine/formats/Gzip.h"

#include <gtest/gtest.h>

#include "engine/formats/Hex.h"
#include "engine/formats/SecureRandom.h"

TEST(Gzip, ReadsWhatOthersPackedAndKeepsTheTwoKindsApart) {
    const std::string gzip = *FromHex("1f8b0800000000000003cb48cdc9c9070086a6103605000000");
    const std::string zlib = *FromHex("789ccb48cdc9c90700062c0215");
    EXPECT_EQ(FromGzip(gzip), "hello");
    EXPECT_EQ(FromZlib(zlib), "hello");
    EXPECT_EQ(FromGzip(zlib), std::nullopt);
    EXPECT_EQ(FromZlib(gzip), std::nullopt);
}

TEST(Gzip, UnpacksUpToItsLimitAndNoFurther) {
    for (const std::string& bytes : {std::string(), std::string(300'000, 'a'), SecureRandomBytes(70'000)}) {
        EXPECT_EQ(FromGzip(ToGzip(bytes), bytes.size()), bytes);
        EXPECT_EQ(FromZlib(ToZlib(bytes)), bytes);
        // One byte too few gives no result rather than a shortened one. Empty bytes are left out,
        // as 0 - 1 would wrap round to the largest size.
        if (!bytes.empty()) EXPECT_EQ(FromGzip(ToGzip(bytes), bytes.size() - 1), std::nullopt);
    }
}

TEST(Gzip, RefusesAStreamThatIsCutOrDamaged) {
    std::string stream = ToGzip("one dragon, two dragons, three dragons");
    for (size_t size = 0; size < stream.size(); ++size) EXPECT_EQ(FromGzip(stream.substr(0, size)), std::nullopt);
    // The last eight bytes are checksum and length, four each, so this flips a bit of the checksum
    // alone.
    stream[stream.size() - 5] ^= 1;
    EXPECT_EQ(FromGzip(stream), std::nullopt);
}
