#pragma once

#include "engine/values/Format.h"
#include "engine/values/TimeSpan.h"

/// "05H 09M". The hours are all hours, also above a day.
inline std::string HoursAndMinutes(TimeSpan left) {
    return Format("{0:D2}H {1:D2}M", {static_cast<int64_t>(left.TotalHours()), left.Minutes()});
}
/// "05H 09M 33S"
inline std::string HoursToSeconds(TimeSpan left) {
    return Format("{0} {1:D2}S", {HoursAndMinutes(left), left.Seconds()});
}
