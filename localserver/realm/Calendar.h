#pragma once

#include "engine/values/DateTime.h"

constexpr int64_t kHour = 3'600'000, kDay = 24 * kHour;  // milliseconds
constexpr int64_t kAbsence = 7 * kDay;                   // who hasn't played for so long is no longer reckoned with

/// The Monday with which the first events have begun. Nobody has played before.
inline const DateTime kOpening(2025, 1, 6, 8);

/// Days turn at 08:00 UTC, weeks on Monday, and months on their first day.
enum class Every { Day, Week, Month };

struct Period {
    int64_t number = 0;  // one more than that of the period before
    DateTime start, end;

    bool Contains(DateTime time) const { return start <= time && time < end; }
};

Period PeriodOf(Every length, DateTime time);
/// Back from its number.
Period PeriodNumbered(Every length, int64_t number);
/// So many of them, of which the last holds this time.
Period LastPeriods(Every length, int32_t count, DateTime time);
