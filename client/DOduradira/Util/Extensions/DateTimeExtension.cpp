/*
 * Moves and snaps dates in whole ticks. Floor, Ceil and Round all go through Snapped and differ
 * only in how far they look ahead before cutting down to a multiple. The functions for a day and a
 * week both end in ThisMonthlyTime, which builds a fresh date from year, month, day and hour.
 */
#include "client/DOduradira/Util/Extensions/DateTimeExtension.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "engine/device/Clock.h"

namespace {

/// To the multiple of the interval that is not after `time + ahead`.
DateTime Snapped(DateTime time, TimeSpan interval, int64_t ahead) {
    // Tested first, since the remainder below would otherwise divide by zero.
    if (interval.Ticks() == 0) return DateTime::kMin;
    // With an interval of 10 ticks and a time of 23, Floor adds 0 - 3 and gives 20, Ceil adds 9 -
    // 2 and gives 30, and Round adds 5 - 8 and gives 20.
    return time.AddTicks(ahead - (time.Ticks() + ahead) % interval.Ticks());
}

}  // namespace

DateTime AddSecondsForAction(DateTime time, int64_t seconds) { return time + TimeSpan(0, 0, 1) * seconds; }
DateTime AddMinutesForAction(DateTime time, int64_t minutes) { return time + TimeSpan(0, 1, 0) * minutes; }
DateTime AddHoursForAction(DateTime time, int64_t hours) { return time + TimeSpan(1, 0, 0) * hours; }
DateTime AddDaysForAction(DateTime time, int64_t days) { return time + TimeSpan(24, 0, 0) * days; }

DateTime Floor(DateTime time, TimeSpan interval) { return Snapped(time, interval, 0); }
DateTime Ceil(DateTime time, TimeSpan interval) { return Snapped(time, interval, interval.Ticks() - 1); }
DateTime Round(DateTime time, TimeSpan interval) { return Snapped(time, interval, (interval.Ticks() + 1) / 2); }

DateTime ThisDailyTime(DateTime time, int32_t hour) { return ThisMonthlyTime(time, time.Day(), hour); }

DateTime ThisWeeklyTime(DateTime time, DayOfWeek dayOfWeek, int32_t hour) {
    // Negative for a day that has passed: from Wednesday to Monday it is 1 - 3 = -2.
    const int32_t days = int32_t(dayOfWeek) - int32_t(time.Weekday());
    return ThisDailyTime(AddDaysForAction(time, days), hour);
}

DateTime ThisMonthlyTime(DateTime time, int32_t dayOfMonth, int32_t hour) {
    return {time.Year(), time.Month(), dayOfMonth, hour};
}

DateTime ToDateTime(TimeSpan timeOfDay) { return ToDateTime(timeOfDay, Clock::LocalNow()); }
DateTime ToDateTime(TimeSpan timeOfDay, DateTime origin) { return TimeUtil::GetDateTime(origin, timeOfDay); }

std::optional<std::string> ToCompactText(TimeSpan remain) {
    return remain > TimeSpan() ? std::optional(TwoUnits(remain, "2")) : std::nullopt;
}
