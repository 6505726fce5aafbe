#pragma once

#include <algorithm>

#include "engine/values/DateTime.h"

/// A start or an end as the server sends it, in Unix milliseconds. One that no calendar has, such as the largest number
/// for "never", is the calendar's first or last moment, so that it doesn't break off the answer that carries it.
inline DateTime FromServerTime(int64_t time) {
    return DateTime::FromUnixMilliseconds(
        std::clamp(time, DateTime::kMin.UnixMilliseconds(), DateTime::kMax.UnixMilliseconds()));
}
