#pragma once

#include <span>

#include "engine/values/DateTime.h"

/// Time arithmetic that needs no clock. The shifts by an offset leave DateTime::kMin, which means "never", as it is.
struct TimeUtil {
    enum class PeriodStateType { WAITING, INPROGRESS, EXPIRED, LATERPROGRESS };
    /// What a text shows. "Flexible" leaves out leading fields that are zero, and "F1" adds the tenths of a second.
    enum class GetTimeStringType {
        Flexible,
        Flexible_F1,
        MinSec,
        MinSec_F1,
        HourMinSec,
        Flexible_HourMin,
        HourMinSec_F1
    };

    /// A window that opens and closes once a week, on the hour, as seen from one moment.
    struct TimeInDuration {
        TimeInDuration(DayOfWeek startDay, int32_t startHour, DayOfWeek endDay, int32_t endHour, DateTime now);

        DayOfWeek startDayOfWeek;
        int32_t startTime;
        DayOfWeek endDayOfWeek;
        int32_t endTime;
        DateTime currentDateTime;
        DateTime realStartDateTime;  // the latest opening that is not still to come
        DateTime realEndDateTime;    // the closing that follows it
        TimeSpan duration;
        bool isInDuration;
    };

    static constexpr DateTime Get_UTCZero() { return {}; }
    static DateTime ToLocalTime(DateTime utc, TimeSpan utcOffset);
    static DateTime ToLocalTime_ByUtcOffsetMin(DateTime utc, int32_t utcOffsetMin);
    static DateTime ToUtcTime(DateTime local, TimeSpan utcOffset);
    static DateTime ToUtcTimeMin(DateTime local, int32_t utcOffsetMin);

    // By the standard offset of the device's zone: daylight saving does not count.
    static DateTime GetDeviceTimeFromUtc(DateTime utc);
    static DateTime GetDeviceTimeFromLocal(DateTime serverLocal, TimeSpan serverUtcOffset);
    /// Wrapped from below zero, but not from 24 hours on.
    static TimeSpan GetDeviceTimeOfDay(TimeSpan timeOfDay, TimeSpan serverUtcOffset);

    /// The day of `origin` at the span's hours, minutes and seconds.
    static DateTime GetDateTime(DateTime origin, TimeSpan timeOfDay);

    /// Whether a daily reset lies between the two; always when they are a day apart, in either direction.
    static bool IsCheck_ResetTimeOver_OncePerDay(DateTime utcNow, DateTime lastResetUtc, int32_t utcOffsetHours,
                                                 int32_t resetLocalHour);
    /// Sorts the hours.
    static bool IsCheck_ResetTimeOver_ManyPerDay(DateTime utcNow, DateTime lastResetUtc, int32_t utcOffsetHours,
                                                 std::span<int32_t> resetLocalHours);

    /// A period has its end but not its start. Before it, WAITING means that the start is at most `compareHours` away.
    static PeriodStateType Get_TimePeriod_State(DateTime utcNow, DateTime start, DateTime end, int32_t compareHours);

    /// Days and hours in the player's language, or below a day "01:02:05". Never less than zero.
    static std::string Get_TimeString(TimeSpan time);
    /// "1.01:01:01", or with separators of one's own "1d 01h 01m 01s". Throws for what is no TimeSpan.
    static std::string Get_TimeString(double seconds, GetTimeStringType type, bool useCustomSeparators = false,
                                      bool spaceAfterSeparator = false, std::string_view daySeparator = {},
                                      std::string_view hourSeparator = {}, std::string_view minSeparator = {},
                                      std::string_view secSeparator = {});
};
