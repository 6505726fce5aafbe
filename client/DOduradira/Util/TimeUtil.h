#pragma once

#include "engine/values/DateTime.h"

struct TimeUtil {
    static DateTime ToLocalTime(DateTime utc, TimeSpan utcOffset);
    static DateTime ToUtcTime(DateTime local, TimeSpan utcOffset);
};
