/*
 * Checks conversions between number types, rounding of halves and parsing of numbers, mostly at
 * the values where a range ends.
 */
#include "engine/values/Numbers.h"

#include <cmath>

#include <gmock/gmock.h>

namespace {

TEST(Numbers, ConversionsKnowTheExactEndsOfARange) {
    // INT32_MAX has no exact float, and 2147483648.f is the first value past it.
    EXPECT_EQ(Saturate<int32_t>(2147483648.f), INT32_MAX);
    EXPECT_EQ(Saturate<int64_t>(0x1p63), INT64_MAX);
    EXPECT_EQ(Saturate<int32_t>(-HUGE_VAL), INT32_MIN);
    EXPECT_EQ(Saturate<int32_t>(NAN), 0);
    EXPECT_EQ(Saturate<uint8_t>(-3), 0);
    // The fraction is cut before the range is checked, so this still fits while -2147483649.0
    // doesn't.
    EXPECT_EQ(CheckedCast<int32_t>(-2147483648.9), INT32_MIN);
    EXPECT_EQ(CheckedCast<int64_t>(-0x1p63), INT64_MIN);
    EXPECT_THROW(CheckedCast<int32_t>(-2147483649.0), std::overflow_error);
    EXPECT_THROW(CheckedCast<int64_t>(UINT64_MAX), std::overflow_error);
}

TEST(Numbers, HalvesGoWhereTheNameSays) {
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(-3.5), -4);
    // 0.125 is exact in binary, so it is a true half.
    EXPECT_EQ(RoundHalfEven(0.125, 2), 0.12);
    EXPECT_EQ(RoundHalfAway(-0.125, 2), -0.13);
    // Multiplying by 100 first would overflow to infinity.
    EXPECT_EQ(RoundHalfAway(1e308, 2), 1e308);
}

TEST(Numbers, ReadsEnglishAndNothingElse) {
    EXPECT_EQ(ParseNumber<int>(" +12\r"), 12);
    EXPECT_EQ(ParseNumber<double>("-1,234.5e1"), -12345);
    EXPECT_EQ(ParseNumber<float>(".5"), 0.5f);
    EXPECT_EQ(ParseNumber<float>("-Infinity"), -HUGE_VALF);
    for (const char* text : {"", "+", "+-1", "1.0", "1,000", "0x1", "2147483648"}) {
        EXPECT_FALSE(ParseNumber<int>(text)) << text;
    }
    // Commas may group digits for a float, but not at the start or after the point. 1e39 exceeds
    // the type's range.
    for (const char* text : {"-", ".", ",1", "1.0,0", "inf", "1e", "1e39", "1f"}) {
        EXPECT_FALSE(ParseNumber<float>(text)) << text;
    }
}

}  // namespace
