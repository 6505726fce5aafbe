#pragma once

#include "engine/values/DateTime.h"

/// Days turn at 08:00 UTC, and weeks on Monday. All others are made of days.
enum class Every { TwoHours, Day, Week, Month };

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
