#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"

enum class RepeatDateType { None, Daily, Weekly, Monthly };
NAMES(RepeatDateType, None, Daily, Weekly, Monthly);

/// An hour that comes back every day, week or month. It knows no time zones: callers pass the local time they mean.
struct RepeatDateTime {
    RepeatDateType repeatDateType = RepeatDateType::None;
    int32_t dayOfMonth = 0;  // from 1; a day that the month lacks is its nearest one
    int32_t dayOfWeek = 0;   // Sunday is 0
    int32_t timeOfDay = 0;   // the hour; beyond 0 to 23 the nearer of these

    /// The occurrence in the same day, week from Sunday, or month, be it before or after. DateTime::kMin stays.
    DateTime GetThisTime(DateTime time) const;
    /// The nearest occurrence strictly before, and strictly after. What does not repeat answers GetThisTime.
    DateTime Get_PrevTime(DateTime time) const;
    DateTime Get_NextTime(DateTime time) const;

    FIELDS(RepeatDateTime, repeatDateType, dayOfMonth, dayOfWeek, timeOfDay);
};
