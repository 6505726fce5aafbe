/*
 * Compares digests with published values, and checks how hex digits and Guids are read and
 * written.
 */
#include "engine/formats/Hash.h"

#include <gmock/gmock.h>

#include "engine/formats/Guid.h"
#include "engine/formats/Hex.h"

TEST(Hash, GivesThePublishedDigests) {
    EXPECT_EQ(ToHex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(ToHex(Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(ToHex(Sha256({})), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    EXPECT_EQ(ToHex(HmacSha1("Jefe", "what do ya want for nothing?")), "effcdf6ae5eb2fa2d27416d5f184df9c259a7c79");
    EXPECT_EQ(ToHex(HmacSha1({}, {})), "fbdb1d1b18aa6c08324b7d64b71fb76370690e1d");
}

TEST(Hex, ReadsOnlyPairsOfDigits) {
    // The literal is split because "\xffA" would be read as one escape, and its length is given
    // because it starts with a zero byte.
    EXPECT_EQ(FromHex("00fF41"), std::string("\0\xff"
                                             "A",
                                             3));
    for (const char* text : {"0", "0g", "-1", " 1", "0x"}) EXPECT_EQ(FromHex(text), std::nullopt) << text;
}

TEST(Guid, ReadsItsFirstThreeGroupsLittleEndian) {
    // Eighteen bytes go in and the last two are ignored; 00112233 turns into 33221100.
    const Guid guid = Guid::FromBytes(*FromHex("00112233445566778899aabbccddeeff0102"));
    EXPECT_EQ(guid.ToString(), "33221100-5544-7766-8899-aabbccddeeff");
}

TEST(Guid, RandomOnesDifferAndSaySo) {
    EXPECT_NE(Guid::Random(), Guid::Random());
    // The fixed 4 is the version digit, and [89ab] holds the variant bits.
    EXPECT_THAT(Guid::Random().ToDigits(), testing::MatchesRegex("[0-9a-f]{12}4[0-9a-f]{3}[89ab][0-9a-f]{15}"));
}
