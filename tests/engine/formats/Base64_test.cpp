/*
 * Checks Base64 in both directions, with last groups of one, two and three bytes, and that reading
 * skips white space but refuses everything else outside the format.
 */
#include "engine/formats/Base64.h"

#include <gtest/gtest.h>

TEST(Base64, WritesAndReadsEveryLengthOfTheLastGroup) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xfb\xff\xfe", "+//+"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
}

TEST(Base64, PassesOverWhiteSpaceAndNothingElse) {
    EXPECT_EQ(FromBase64(" Zm\r\n9v\tYg= =\n"), "foob");
    // Missing, misplaced or surplus padding, and characters outside the alphabet.
    for (const char* text : {"Zg", "Zg=", "Z===", "====", "Zg==Zm9v", "Z=g=", "Zm9-", "Zm9\xff"}) {
        EXPECT_EQ(FromBase64(text), std::nullopt) << text;
    }
}
