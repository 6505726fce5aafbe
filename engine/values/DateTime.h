#pragma once

#include "engine/base/Names.h"
#include "engine/values/TimeSpan.h"

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };
NAMES(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday);

/// Only a mark: no comparison or calculation looks at it.
enum class DateTimeKind : uint8_t { Unspecified, Utc, Local };

/// A moment of the years 1 to 9999, in ticks of 100 ns since 0001-01-01. Without a value it is `kMin`, which often
/// means "never". Whatever would be no such moment throws std::out_of_range.
class DateTime {
public:
    static const DateTime kMin, kMax, kUnixEpoch;

    constexpr DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
    static DateTime FromTicks(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    static DateTime FromUnixSeconds(int64_t seconds);
    static DateTime FromUnixMilliseconds(int64_t milliseconds);

    static constexpr bool IsLeapYear(int year) { return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0); }
    static int DaysInMonth(int year, int month);

    constexpr int64_t Ticks() const { return int64_t(_ticks); }
    constexpr DateTimeKind Kind() const { return static_cast<DateTimeKind>(_kind); }
    constexpr DateTime WithKind(DateTimeKind kind) const { return {Ticks(), kind}; }
    /// These round down.
    int64_t UnixSeconds() const;
    int64_t UnixMilliseconds() const;

    int Year() const;
    int Month() const;
    int Day() const;
    constexpr DayOfWeek Weekday() const { return static_cast<DayOfWeek>((Ticks() / TimeSpan::kTicksPerDay + 1) % 7); }
    constexpr int Hour() const { return TimeOfDay().Hours(); }
    constexpr int Minute() const { return TimeOfDay().Minutes(); }
    constexpr int Second() const { return TimeOfDay().Seconds(); }
    constexpr int Millisecond() const { return TimeOfDay().Milliseconds(); }
    /// Its day at 00:00.
    constexpr DateTime Date() const { return {Ticks() - TimeOfDay().Ticks(), Kind()}; }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(Ticks() % TimeSpan::kTicksPerDay); }

    DateTime AddTicks(int64_t ticks) const { return FromTicks(Ticks() + ticks, Kind()); }
    /// These round to whole milliseconds, a half away from zero.
    DateTime AddMilliseconds(double milliseconds) const;
    DateTime AddSeconds(double seconds) const { return AddMilliseconds(seconds * 1000); }
    DateTime AddHours(double hours) const { return AddMilliseconds(hours * 3'600'000); }
    DateTime AddDays(double days) const { return AddMilliseconds(days * 86'400'000); }
    /// A day that the new month lacks becomes its last.
    DateTime AddMonths(int64_t months) const;

    DateTime operator+(TimeSpan span) const { return AddTicks(span.Ticks()); }
    DateTime operator-(TimeSpan span) const { return AddTicks(-span.Ticks()); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
    constexpr TimeSpan operator-(DateTime other) const { return TimeSpan::FromTicks(Ticks() - other.Ticks()); }
    constexpr bool operator==(const DateTime& other) const { return Ticks() == other.Ticks(); }
    constexpr auto operator<=>(const DateTime& other) const { return Ticks() <=> other.Ticks(); }

    /// ISO 8601, or a date as it is written in the United States, with or without a time: "3/1/2024 8:30 PM",
    /// "2024.03.01 20:30", "Fri, 1 Mar 2024 20:30:00 GMT". With a zone or an offset the result is in UTC and marked so.
    static bool Parse(std::string_view text, DateTime& time);
    /// ISO 8601: "2024-03-01T20:30:00.5Z", with the "Z" only for UTC.
    std::string ToString() const;
    /// In English, by a pattern of y, M, d, H, h, m, s, f, F, t and K ("yyyy'/'MM'/'dd HH:mm") or by one of the
    /// standard letters such as "d", "T" and "o". Throws FormatError.
    std::string ToString(std::string_view pattern) const;

private:
    constexpr DateTime(int64_t ticks, DateTimeKind kind) : _ticks(uint64_t(ticks)), _kind(uint64_t(kind)) {}

    uint64_t _ticks : 62 = 0;
    uint64_t _kind : 2 = 0;
};

inline constexpr DateTime DateTime::kMin, DateTime::kMax{3'155'378'975'999'999'999, DateTimeKind::Unspecified},
    DateTime::kUnixEpoch{621'355'968'000'000'000, DateTimeKind::Unspecified};
