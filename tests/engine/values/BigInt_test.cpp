/*
 * Checks whole numbers of any size against the compiler's 128-bit integers, and then their
 * conversions, their text form and their use of memory. The comparison concentrates on the ends of
 * 64 bits.
 */
#include "engine/values/BigInt.h"

#include <cmath>

#include <gmock/gmock.h>

#include "engine/base/Fields.h"
#include "tests/support/Allocations.h"

namespace {

// The shift keeps the sign and the low half is added unsigned: -1 gives -1 * 2^64 + (2^64 - 1).
BigInt FromWide(__int128 value) { return BigInt(int64_t(value >> 64)) * BigInt::Pow(2, 64) + uint64_t(value); }

TEST(BigInt, AgreesWithWideIntegersAroundTheEndsOf64Bits) {
    constexpr __int128 kEnd = __int128{1} << 63;
    // The largest product is about 2^126, so the 128-bit side can't overflow.
    const __int128 values[] = {0, 1, -1, 7, -10, kEnd - 1, kEnd, kEnd + 1, -kEnd + 1, -kEnd, -kEnd - 1};
    for (const __int128 a : values) {
        for (const __int128 b : values) {
            const BigInt left = FromWide(a), right = FromWide(b);
            SCOPED_TRACE(left.ToString() + " and " + right.ToString());
            EXPECT_EQ(left <=> right, a <=> b);
            EXPECT_EQ(left + right, FromWide(a + b));
            EXPECT_EQ(left - right, FromWide(a - b));
            EXPECT_EQ(left * right, FromWide(a * b));
            if (b == 0) continue;
            // Division cuts toward zero as in C++: -10 / 7 is -1, with remainder -3.
            EXPECT_EQ(left / right, FromWide(a / b));
            EXPECT_EQ(left % right, FromWide(a % b));
        }
    }
    EXPECT_THROW(BigInt::Pow(10, 30) / 0, std::domain_error);
    EXPECT_THROW(BigInt(1) % 0, std::domain_error);
}

TEST(BigInt, ConversionsSaturate) {
    const BigInt large = BigInt::Pow(10, 23);
    EXPECT_EQ(large.ToInt64(), INT64_MAX);
    EXPECT_EQ((-large).ToInt32(), INT32_MIN);
    // 10^23 lies exactly between two doubles, so the added 1 decides for the upper one.
    EXPECT_EQ((large + 1).ToDouble(), 1.0000000000000001e23);
    EXPECT_EQ((-BigInt::Pow(10, 400)).ToDouble(), -HUGE_VAL);
    EXPECT_EQ(BigInt::FromDouble(-2.9), -2);
    EXPECT_EQ(BigInt::FromDouble(0x1p70), BigInt::Pow(2, 70));
    EXPECT_THROW(BigInt::FromDouble(NAN), std::overflow_error);
}

TEST(BigInt, IsADescribedNumber) {
    BigInt value;
    ASSERT_TRUE(ParseValue(" -0123456789012345678901234567890 ", value));
    // A refused text leaves the value as it was, which the print below relies on.
    for (const char* text : {"", "-", "+-1", "1.0", "1e3", "99999999999999999999 9"}) {
        EXPECT_FALSE(ParseValue(text, value)) << text;
    }
    EXPECT_EQ(PrintValue(value), "-123456789012345678901234567890");
    EXPECT_TRUE(kType<BigInt>.isNumber);
}

TEST(BigInt, SmallValuesNeedNoMemory) {
    const BigInt cap = BigInt::Pow(10, 30);
    // The quotient of two large numbers is 5 and must be small again: 5 * 1000 + 7 = 5007, halved
    // to 2503.
    BigInt gold = cap / (cap / 5);
    EXPECT_EQ(CountAllocations([&] { gold = std::min(gold * 1000 + 7, cap) / 2; }), 0);
    EXPECT_EQ(gold, 2503);
}

}  // namespace
