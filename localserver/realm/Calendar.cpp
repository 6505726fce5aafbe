/*
 * Turns a moment into the number of its day, week or month, and a number back into the bounds of
 * its period. A time is first shifted back by eight hours and numbered as if days began at
 * midnight; the resulting bounds are shifted forward again.
 */
#include "localserver/realm/Calendar.h"

namespace {

constexpr int32_t kFirstHourOfDay = 8;
constexpr int64_t kMondayAfterEpoch = 4;  // in days

/// In days as they turn here, for the time and the first moment of a period.
DateTime OnOurClock(DateTime time) { return time.AddHours(-kFirstHourOfDay); }
DateTime OnTheirClock(DateTime time) { return time.AddHours(kFirstHourOfDay).WithKind(DateTimeKind::Utc); }

DateTime StartOf(Every length, int64_t number) {
    const DateTime epoch = DateTime::kUnixEpoch;
    switch (length) {
        case Every::Day: return epoch.AddDays(double(number));
        case Every::Week: return epoch.AddDays(double(number * 7 + kMondayAfterEpoch));
        case Every::Month: return epoch.AddMonths(number);
    }
    return epoch;
}

// 2025-01-06 08:00 UTC arrives here as midnight, on day 20094. That gives week (20094 - 4) / 7 =
// 2870 and month 55 * 12 + 1 - 1 = 660.
int64_t NumberOf(Every length, DateTime time) {
    const auto days = int64_t((time - DateTime::kUnixEpoch).TotalDays());
    switch (length) {
        case Every::Day: return days;
        case Every::Week: return (days - kMondayAfterEpoch) / 7;
        case Every::Month: return (time.Year() - 1970) * 12 + time.Month() - 1;
    }
    return 0;
}

}  // namespace

Period PeriodOf(Every length, DateTime time) { return LastPeriods(length, 1, time); }

Period PeriodNumbered(Every length, int64_t number) {
    return {number, OnTheirClock(StartOf(length, number)), OnTheirClock(StartOf(length, number + 1))};
}

// With a count of 7 days it runs from the start of day `number - 6` to the end of day `number`.
Period LastPeriods(Every length, int32_t count, DateTime time) {
    const int64_t number = NumberOf(length, OnOurClock(time));
    return {number, OnTheirClock(StartOf(length, number + 1 - count)), OnTheirClock(StartOf(length, number + 1))};
}
