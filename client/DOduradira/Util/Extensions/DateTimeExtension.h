#pragma once

#include <optional>

#include "engine/values/DateTime.h"

// Whole ticks, never through a double, so that repeated additions don't drift.
inline DateTime AddForAction(DateTime time, TimeSpan span) { return time + span; }
DateTime AddSecondsForAction(DateTime time, int64_t seconds);
DateTime AddMinutesForAction(DateTime time, int64_t minutes);
DateTime AddHoursForAction(DateTime time, int64_t hours);
DateTime AddDaysForAction(DateTime time, int64_t days);

// To a multiple of the interval; DateTime::kMin for an interval of zero.
DateTime Floor(DateTime time, TimeSpan interval);
DateTime Ceil(DateTime time, TimeSpan interval);
DateTime Round(DateTime time, TimeSpan interval);  // a half goes up

// That hour in the day, week or month of `time`, be it earlier or later. Weeks begin on Sunday.
DateTime ThisDailyTime(DateTime time, int32_t hour);
DateTime ThisWeeklyTime(DateTime time, DayOfWeek dayOfWeek, int32_t hour);
DateTime ThisMonthlyTime(DateTime time, int32_t dayOfMonth, int32_t hour);

/// Today, by the device's own clock, at the span's hours, minutes and seconds.
DateTime ToDateTime(TimeSpan timeOfDay);
DateTime ToDateTime(TimeSpan timeOfDay, DateTime origin);

/// Its two largest units, in the player's language. None when nothing remains.
std::optional<std::string> ToCompactText(TimeSpan remain);
