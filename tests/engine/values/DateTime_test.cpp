/*
 * Checks dates and time spans: reading them from text, writing them by pattern, and calculating
 * with them up to the ends of their range. Texts are compared after a round trip through
 * ParseValue and PrintValue, while calculations outside the range have to throw.
 */
#include "engine/values/DateTime.h"

#include <cmath>

#include <gmock/gmock.h>

#include "engine/base/Fields.h"
#include "engine/values/Format.h"

namespace {

using TextPair = std::pair<std::string_view, std::string_view>;

// A failed parse becomes the word "refused", so good and bad texts fit in one table.
template <class T> std::string ReadAndPrinted(std::string_view text) {
    T value;
    return ParseValue(text, value) ? PrintValue(value) : "refused";
}

TEST(DateTime, ReadsTheUsualForms) {
    // A time with an offset is turned into UTC and gets a Z: 03:00 at +09:00 is 18:00 of the day
    // before. Without a zone, none is added. Digits beyond the seventh are cut, since a tick is
    // 100 ns. Of the years with two digits, 99 means 1999 and 24 means 2024.
    const TextPair cases[] = {{"2024-03-01", "2024-03-01T00:00:00"},
                              {"2024-03-01T20:30:05.123456789Z", "2024-03-01T20:30:05.1234567Z"},
                              {"2024-03-01T03:00:00+09:00", "2024-02-29T18:00:00Z"},
                              {"2024-03-01 03:00 -0530", "2024-03-01T08:30:00Z"},
                              {" 2024.3.1 8:05 ", "2024-03-01T08:05:00"},
                              {"3/1/2024 12:30 am", "2024-03-01T00:30:00"},
                              {"3/1/99 12:30:00 PM", "1999-03-01T12:30:00"},
                              {"March 1, 24 8 PM", "2024-03-01T20:00:00"},
                              {"Fri, 01 Mar 2024 20:30:00 GMT", "2024-03-01T20:30:00Z"},
                              {"2024-03", "2024-03-01T00:00:00"},
                              {"9999-12-31T23:59:59.9999999", "9999-12-31T23:59:59.9999999"}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(ReadAndPrinted<DateTime>(text), expected) << text;
}

TEST(DateTime, RefusesWhatIsNoDate) {
    // A weekday has to match its date, and 2024-03-01 was a Friday. The first day of year 1 at
    // +01:00 would fall before the range once it is in UTC.
    for (const char* text : {"", "0", "2024", "soon", "2023-02-29", "13/1/2024", "0000-01-01", "2024-03-01 24:00",
                             "2024-03-01 13:00 AM", "Mon, 01 Mar 2024", "0001-01-01T00:00+01:00", "1709325000000",
                             "2024-03-01T", "2024-03-01 1:00 2:00", "2024-03-01 1:00+15"}) {
        EXPECT_EQ(ReadAndPrinted<DateTime>(text), "refused") << text;
    }
}

TEST(DateTime, WritesPatterns) {
    const DateTime time(2024, 3, 1, 0, 5, 9, 120);
    // Five past midnight is 12:05 AM under hh. For 120 ms, ff writes two digits and FFFF drops the
    // zeros at the end, so both give 12. The % makes a lone d a pattern of its own.
    const TextPair cases[] = {{"yy.MM.dd hh:mm tt", "24.03.01 12:05 AM"},
                              {"dd'/'MM'/'yyyy HH':'mm':'ss", "01/03/2024 00:05:09"},
                              {"ddd MMMM d 'day' \\H ff FFFF", "Fri March 1 day H 12 12"},
                              {"yyyy년 M월", "2024년 3월"},
                              {"%d", "1"},
                              {"", "3/1/2024 12:05:09 AM"}};
    for (const auto& [pattern, expected] : cases) EXPECT_EQ(time.ToString(pattern), expected);
    EXPECT_THROW(time.ToString("yyyy'"), FormatError);
}

TEST(DateTime, StepsThroughTheCalendar) {
    const DateTime last = DateTime(2024, 1, 31, 6).WithKind(DateTimeKind::Utc);
    // A day the new month doesn't have becomes its last one: January 31 turns into February 29.
    EXPECT_EQ(last.AddMonths(1).ToString(), "2024-02-29T06:00:00Z");
    // The kind takes no part in the comparison: one side is Utc, the other was given no kind.
    EXPECT_EQ(last.AddMonths(-2), DateTime(2023, 11, 30, 6));
    // 2100 is no leap year, so February ends on the 28th.
    EXPECT_EQ(DateTime(2096, 2, 29).AddMonths(48), DateTime(2100, 2, 28));
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1), DateTime(1969, 12, 31, 23, 59, 59, 999));
    // One tick before the epoch rounds down to -1 and not toward zero.
    EXPECT_EQ(DateTime::kUnixEpoch.AddTicks(-1).UnixMilliseconds(), -1);
}

TEST(DateTime, NeverLeavesItsRange) {
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
    EXPECT_THROW(DateTime::kMin.AddTicks(-1), std::out_of_range);
    EXPECT_THROW(DateTime::kMax + TimeSpan::kMax, std::out_of_range);
    EXPECT_THROW(DateTime::kMin.AddMonths(-1), std::out_of_range);
    EXPECT_THROW(DateTime::kUnixEpoch.AddDays(NAN), std::out_of_range);
    EXPECT_THROW(DateTime::FromUnixMilliseconds(int64_t{1} << 60), std::out_of_range);  // its ticks wrap to 0
}

TEST(TimeSpan, RoundsToMillisecondsAndRefusesToOverflow) {
    // Halves go away from zero: -2.5 ms becomes -3 ms, which is -30,000 ticks.
    EXPECT_EQ(TimeSpan::FromMilliseconds(-2.5).Ticks(), -30'000);
    EXPECT_EQ(TimeSpan::FromHours(25.5), TimeSpan(1, 1, 30, 0));
    EXPECT_THROW(TimeSpan::FromSeconds(NAN), std::overflow_error);
    EXPECT_THROW(TimeSpan::FromDays(2e7), std::overflow_error);
    // The negative end reaches one tick further than the positive one, so it has no counterpart.
    EXPECT_THROW(-TimeSpan::kMin, std::overflow_error);
}

TEST(TimeSpan, ReadsAndWritesTexts) {
    // A lone number means days, and two mean hours and minutes. The lowest value can be read
    // although the same digits without the minus are refused.
    const TextPair cases[] = {{"8:5", "08:05:00"},
                              {"3", "3.00:00:00"},
                              {"-0:00:01.5", "-00:00:01.5000000"},
                              {"-10675199.02:48:05.4775808", "-10675199.02:48:05.4775808"},
                              {"10675199.02:48:05.4775808", "refused"},
                              {"1:60", "refused"},
                              {"1.", "refused"},
                              {"", "refused"}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(ReadAndPrinted<TimeSpan>(text), expected) << text;
    // ff cuts 678 ms to 67 and doesn't round. A colon needs its backslash, as the next check
    // shows.
    EXPECT_EQ(TimeSpan(2, 3, 4, 5, 678).ToString(R"(hh\:mm\:ss\:ff)"), "03:04:05:67");
    EXPECT_THROW(TimeSpan().ToString("hh:mm"), FormatError);
}

}  // namespace
