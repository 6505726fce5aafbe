#include "client/DOduradira/Util/EncodeUtil.h"

#include <gmock/gmock.h>

#include "engine/formats/Base64.h"

namespace {

// Encoded by another implementation of the cipher, with the secrets of the tests.
const std::string kText = "용 eggs hatch at dawn, never at noon";
const std::string kEncoded =
    "MAAxADIAMwBhAGIAYwBkAPnxEVdojKjkzsTAcG2Qb2Ya9ohlhuKqvKQmD2JjOiK53SMxQTxSkDQR5WDi3aTG5gG+k1TomOCZBEMpaRf+ImY=";
const std::string kZippedWithMark =
    "MAAxADIAMwBhAGIAYwBkAD0yMlDoT8um0LUasGiXTvtQqf4MhOzHMARuQ+bmbmWj75ngWZ8serq0"
    "/xULhopWoXBLmeUarE8wamxK9WfT1I8=";

TEST(EncodeUtil, AgreesWithOtherWriters) {
    EXPECT_EQ(EncodeUtil::Hash("name"), "1143e2cb168695dcc1aca620273e230d042f20d9e2c2cfa169582f2a6ff09f5f");
    EXPECT_EQ(EncodeUtil::Encode(kText, "pässwrd", -45, false).substr(20), kEncoded.substr(20));
    EXPECT_EQ(EncodeUtil::Decode(kEncoded + "\r\n", "pässwrd", -45, false), kText);
    EXPECT_EQ(EncodeUtil::Decode(kZippedWithMark, "testing", 123, true), kText);
}

TEST(EncodeUtil, BeginsWithRandomDigitsAndPadsToWholeBlocks) {
    for (const bool isZip : {false, true}) {
        const std::string encoded = EncodeUtil::Encode("", "", 0, isZip);
        EXPECT_EQ(encoded.size(), 64u);
        EXPECT_NE(encoded, EncodeUtil::Encode("", "", 0, isZip));
        const std::string bytes = FromBase64(encoded).value();
        for (int i = 0; i < 16; i += 2) EXPECT_TRUE(std::isxdigit(bytes[i]) && bytes[i + 1] == 0);
    }
}

TEST(EncodeUtil, DecodesWhatIsBrokenToTheEmptyText) {
    for (const std::string& text : {std::string("not Base64!"), ToBase64("short"), ToBase64(std::string(16, 'a')),
                                    kEncoded.substr(0, 60), kEncoded.substr(0, 64)}) {
        EXPECT_EQ(EncodeUtil::Decode(text, "pässwrd", -45, false), "") << text;
    }
    EXPECT_EQ(EncodeUtil::Decode(kEncoded, "pässwrd", -45, true), "");
    EXPECT_EQ(EncodeUtil::Decode(kZippedWithMark, "testing", 124, true), "");
}

TEST(EncodeUtil, ItsHelpersPassFailuresOn) {
    EXPECT_EQ(EncodeUtil::Decompress(EncodeUtil::Compress("\uFEFFa\xff")), "a\uFFFD");
    EXPECT_THROW(EncodeUtil::Decompress("plain"), std::runtime_error);
    EXPECT_THAT([] { EncodeUtil::XOR("a", "ab"); },
                testing::ThrowsMessage<std::invalid_argument>("arr1 and arr2 are not the same length"));
}

}  // namespace
