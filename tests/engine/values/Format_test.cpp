/*
 * Checks how values are written by .NET-style patterns, first one by one through FormatValue and
 * then as items of a longer text through Format. Malformed formats have to throw.
 */
#include "engine/values/Format.h"

#include <cmath>

#include <gmock/gmock.h>

#include "engine/values/BigInt.h"
#include "engine/values/DateTime.h"

namespace {

TEST(Format, WritesNumbersByTheirPattern) {
    // It has more digits than a double can hold, so the N0 case shows that none get lost.
    const BigInt large = -BigInt::Pow(10, 21) - 5;
    // X takes its width from the type, so an int16_t of -2 gives four digits. 2.675 rounds as its
    // short decimal form reads, up to 2.68, though the stored double is slightly less. What rounds
    // to zero loses its minus, and under three sections takes the third. An empty second section
    // leaves -5 to the first. Two commas before the point divide by a million, and a quoted
    // semicolon separates nothing.
    const struct {
        FormatArgument value;
        std::string_view pattern, expected;
    } cases[] = {{INT64_MIN, "", "-9223372036854775808"},
                 {UINT64_MAX, "n0", "18,446,744,073,709,551,615"},
                 {large, "N0", "-1,000,000,000,000,000,000,005"},
                 {large, "E2", "-1.00E+021"},
                 {-5, "D3", "-005"},
                 {0, "N", "0.00"},
                 {int16_t{-2}, "X", "FFFE"},
                 {255, "x4", "00ff"},
                 {12345, "G2", "1.2E+04"},
                 {0.1 + 0.2, "", "0.3"},
                 {0.1 + 0.2, "R", "0.30000000000000004"},
                 {1.1f, "F9", "1.100000000"},
                 {1e7f, "", "1E+07"},
                 {0.0001, "", "0.0001"},
                 {-0.000015, "", "-1.5E-05"},
                 {2.675, "F2", "2.68"},
                 {0.5, "F0", "1"},
                 {0.05, "F0", "0"},
                 {-0.004, "F2", "0.00"},
                 {999.96, "N1", "1,000.0"},
                 {0.1234f, "P1", "12.3%"},
                 {-HUGE_VAL, "0.0", "-Infinity"},
                 {1234567.891, "#,0.##", "1,234,567.89"},
                 {0.999f, "#,0.##", "1"},
                 {0.05, "#.0#", ".05"},
                 {12.5, ".00", "12.50"},
                 {-7, "00", "-07"},
                 {123, "00", "123"},
                 {0.256, "0.#%", "25.6%"},
                 {15, "0'0;'", "150;"},
                 {1'500'000, "0,,.0\\M", "1.5M"},
                 {1234567, "##-##", "12345-67"},
                 {5, "+#;-#;0", "+5"},
                 {-5, "+#;-#;0", "-5"},
                 {-0.2, "+#;-#;0", "0"},
                 {-5, "0;;nil", "-5"}};
    for (const auto& [value, pattern, expected] : cases) EXPECT_EQ(FormatValue(value, pattern), expected) << pattern;
}

TEST(Format, FillsItemsOfEveryKind) {
    // The pattern n0 has no effect on a string, even one made of digits.
    EXPECT_EQ(Format("{1}{0}{1} {{{2:n0}}}", {true, '|', std::string("1234")}), "|True| {1234}");
    // Widths count characters and not bytes: 용용 takes six bytes but gets two spaces to fill four.
    // A width that is too small cuts nothing.
    EXPECT_EQ(Format("[{0,4}][{0,-4}][{1, 6:F1}][{1,1}]", {"용용", 2.25}), "[  용용][용용  ][   2.3][2.25]");
    // A value without a name is written as its number.
    EXPECT_EQ(Format("{0} {0:D} {1}", {DayOfWeek::Friday, DayOfWeek{9}}), "Friday 5 9");
    EXPECT_EQ(Format("{0:yyyy.MM.dd HH:mm} {1}", {DateTime(2024, 3, 1), TimeSpan(1, 2, 3)}),
              "2024.03.01 00:00 01:02:03");
    EXPECT_EQ(Format("plain", {}), "plain");
}

TEST(Format, RefusesBadFormats) {
    for (const char* format :
         {"{1}", "{", "{0", "a}", "{}", "{-1}", "{a}", "{0,}", "{0x}", "{0,99999}", "{0:D}", "{0:Q}", "{0:0'}"}) {
        // The argument is a double, which is why D is refused too. The message has to quote the
        // format.
        EXPECT_THAT([&] { Format(format, {1.5}); }, testing::ThrowsMessage<FormatError>(testing::HasSubstr(format)));
    }
}

}  // namespace
