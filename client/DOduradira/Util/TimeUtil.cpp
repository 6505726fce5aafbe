/*
 * Shifts times between UTC, server and device, tells whether resets and periods have been reached,
 * and writes durations as text. The shifts all end in ToLocalTime, which guards the "never" value,
 * so a new one should go through it too. Reset checks move the reset hour to midnight and then
 * compare dates. For texts, a duration is first cut into finished fields, from which the chosen
 * format picks.
 */
#include "client/DOduradira/Util/TimeUtil.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/DateTimeExtension.h"
#include "engine/device/Clock.h"

namespace {

/// The fields of a duration as they are written, each with its separator.
struct DurationFields {
    std::string days;  // empty when there are none
    std::string hours, minutes, seconds, secondsWithTenths;
    // Also true for a negative span below one day, because its minus sign stands in the hours.
    bool hasHours;

    // Drops one leading zero, "01:" to "1:". A signed "-00:" does not start with a zero and stays
    // whole.
    std::string ShortHours() const { return hasHours ? hours.substr(hours.starts_with('0')) : ""; }
    // After days the hours keep both digits and are shown even when zero.
    std::string BeforeSeconds() const { return (days.empty() ? ShortHours() : days + hours) + minutes; }
};

struct Separators {
    std::string_view day = ".", hour = ":", minute = ":", second;
};

// The sign goes to the days if there are any, otherwise to the hours; the other fields come from
// the absolute size. So -90 seconds give "-00:", "01:" and "30".
DurationFields FieldsOf(TimeSpan span, Separators after, std::string_view space) {
    const bool hasDays = span.Days() != 0, areHoursSigned = span.Ticks() < 0 && !hasDays;
    const TimeSpan size = span.Abs();
    return {.days = hasDays ? fmt::format("{}{}{}", span.Days(), after.day, space) : "",
            .hours = fmt::format("{}{:02}{}{}", areHoursSigned ? "-" : "", size.Hours(), after.hour, space),
            .minutes = fmt::format("{:02}{}{}", size.Minutes(), after.minute, space),
            .seconds = fmt::format("{:02}{}", size.Seconds(), after.second),
            .secondsWithTenths = fmt::format("{:02}.{}{}", size.Seconds(), size.Milliseconds() / 100, after.second),
            .hasHours = areHoursSigned || size.Hours() != 0};
}

// Adding 7 keeps the remainder from going negative: from day 5 to day 1 it is (1 - 5 + 7) % 7 = 3.
int32_t DaysFromTo(DayOfWeek from, DayOfWeek to) { return (int32_t(to) - int32_t(from) + 7) % 7; }

}  // namespace

TimeUtil::TimeInDuration::TimeInDuration(DayOfWeek startDay, int32_t startHour, DayOfWeek endDay, int32_t endHour,
                                         DateTime now)
    : startDayOfWeek(startDay), startTime(startHour), endDayOfWeek(endDay), endTime(endHour), currentDateTime(now) {
    // Goes back to the latest start day, which may be today.
    realStartDateTime = ThisDailyTime(now.AddDays(-DaysFromTo(startDay, now.Weekday())), startHour);
    // Today is the start day but the hour has not come, so the window that counts opened a week
    // ago.
    if (now < realStartDateTime) realStartDateTime = realStartDateTime.AddDays(-7);
    // On one and the same day, an end hour that is not after the start means next week's. Monday
    // 10 to Monday 9 lasts 167 hours, where a distance of 0 days would put the end before the
    // start.
    const int32_t days = startDay == endDay && startHour >= endHour ? 7 : DaysFromTo(startDay, endDay);
    realEndDateTime = ThisDailyTime(realStartDateTime.AddDays(days), endHour);
    duration = realEndDateTime - realStartDateTime;
    // The start needs no test, since it is no later than now by this point. The moment of closing
    // is already outside.
    isInDuration = now < realEndDateTime;
}

DateTime TimeUtil::ToLocalTime(DateTime utc, TimeSpan utcOffset) {
    return utc == DateTime::kMin ? DateTime::kMin : (utc + utcOffset).WithKind(DateTimeKind::Unspecified);
}

DateTime TimeUtil::ToLocalTime_ByUtcOffsetMin(DateTime utc, int32_t utcOffsetMin) {
    return ToLocalTime(utc, TimeSpan(0, utcOffsetMin, 0));
}

// The same shift with the sign turned, so the result also has the kind Unspecified, not Utc.
DateTime TimeUtil::ToUtcTime(DateTime local, TimeSpan utcOffset) { return ToLocalTime(local, -utcOffset); }

DateTime TimeUtil::ToUtcTimeMin(DateTime local, int32_t utcOffsetMin) {
    return ToUtcTime(local, TimeSpan(0, utcOffsetMin, 0));
}

DateTime TimeUtil::GetDeviceTimeFromUtc(DateTime utc) { return ToLocalTime(utc, Clock::StandardOffset()); }

DateTime TimeUtil::GetDeviceTimeFromLocal(DateTime serverLocal, TimeSpan serverUtcOffset) {
    // One shift does both steps, off the server's offset and onto the device's: from +9 to +1
    // hours it is -8.
    return ToLocalTime(serverLocal, Clock::StandardOffset() - serverUtcOffset);
}

TimeSpan TimeUtil::GetDeviceTimeOfDay(TimeSpan timeOfDay, TimeSpan serverUtcOffset) {
    // 02:00 on a server at +9 is 1 - 9 + 2 = -6 hours for a device at +1, which wraps to 18:00.
    const TimeSpan shifted = Clock::StandardOffset() - serverUtcOffset + timeOfDay;
    return shifted.Ticks() < 0 ? shifted + TimeSpan(24, 0, 0) : shifted;
}

DateTime TimeUtil::GetDateTime(DateTime origin, TimeSpan timeOfDay) {
    return {origin.Year(), origin.Month(), origin.Day(), timeOfDay.Hours(), timeOfDay.Minutes(), timeOfDay.Seconds()};
}

bool TimeUtil::IsCheck_ResetTimeOver_OncePerDay(DateTime utcNow, DateTime lastResetUtc, int32_t utcOffsetHours,
                                                int32_t resetLocalHour) {
    if ((utcNow - lastResetUtc).Days() != 0) return true;
    // Shifts the local reset hour onto midnight, so that a reset in between shows as a change of
    // date. With offset 9 and reset hour 5 the shift is +4 hours: 19:30 UTC becomes 23:30, and
    // 20:30 UTC becomes 00:30 of the next day.
    const TimeSpan resetToMidnight(utcOffsetHours - resetLocalHour, 0, 0);
    return (lastResetUtc + resetToMidnight).Date() < (utcNow + resetToMidnight).Date();
}

bool TimeUtil::IsCheck_ResetTimeOver_ManyPerDay(DateTime utcNow, DateTime lastResetUtc, int32_t utcOffsetHours,
                                                std::span<int32_t> resetLocalHours) {
    // The span refers to the caller's hours, so it is those that get reordered. The answer does
    // not depend on their order, and with no hours it is false.
    std::ranges::sort(resetLocalHours);
    return std::ranges::any_of(resetLocalHours, [&](int32_t hour) {
        return IsCheck_ResetTimeOver_OncePerDay(utcNow, lastResetUtc, utcOffsetHours, hour);
    });
}

TimeUtil::PeriodStateType TimeUtil::Get_TimePeriod_State(DateTime utcNow, DateTime start, DateTime end,
                                                         int32_t compareHours) {
    if (utcNow > end) return PeriodStateType::EXPIRED;
    if (utcNow > start) return PeriodStateType::INPROGRESS;
    return start - utcNow > TimeSpan(compareHours, 0, 0) ? PeriodStateType::LATERPROGRESS : PeriodStateType::WAITING;
}

std::string TimeUtil::Get_TimeString(TimeSpan time) {
    if (time.Ticks() <= 0) return "00:00:00";
    if (time.Days() == 0) return fmt::format("{:02}:{:02}:{:02}", time.Hours(), time.Minutes(), time.Seconds());
    // From one day on, minutes and seconds are left out and the hours have no leading zero.
    return fmt::format("{}{} {}{}", time.Days(), Text(StringId::Str_Word_Day), time.Hours(),
                       Text(StringId::Str_Word_Hour2));
}

std::string TimeUtil::Get_TimeString(double seconds, GetTimeStringType type, bool useCustomSeparators,
                                     bool spaceAfterSeparator, std::string_view daySeparator,
                                     std::string_view hourSeparator, std::string_view minSeparator,
                                     std::string_view secSeparator) {
    const Separators custom{daySeparator, hourSeparator, minSeparator, secSeparator};
    // Without the flag the given separators are ignored. With it, one that is not given is empty
    // and does not fall back to the default.
    const DurationFields fields = FieldsOf(TimeSpan::FromSeconds(seconds), useCustomSeparators ? custom : Separators(),
                                           spaceAfterSeparator ? " " : "");
    // For 3665 seconds, Flexible gives "1:01:05", HourMinSec "01:01:05" and MinSec just "01:05",
    // without the hour.
    switch (type) {
        case GetTimeStringType::Flexible: return fields.BeforeSeconds() + fields.seconds;
        case GetTimeStringType::Flexible_F1: return fields.BeforeSeconds() + fields.secondsWithTenths;
        case GetTimeStringType::MinSec: return fields.minutes + fields.seconds;
        case GetTimeStringType::MinSec_F1: return fields.minutes + fields.secondsWithTenths;
        case GetTimeStringType::HourMinSec: return fields.hours + fields.minutes + fields.seconds;
        case GetTimeStringType::HourMinSec_F1: return fields.hours + fields.minutes + fields.secondsWithTenths;
        case GetTimeStringType::Flexible_HourMin: return fields.ShortHours() + fields.minutes;
    }
    return {};
}
