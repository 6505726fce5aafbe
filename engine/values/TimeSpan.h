#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

/// A signed length of time, in ticks of 100 ns. Whatever would not fit throws std::overflow_error.
class TimeSpan {
public:
    static constexpr int64_t kTicksPerMillisecond = 10'000;
    static constexpr int64_t kTicksPerSecond = 1000 * kTicksPerMillisecond;
    static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
    static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
    static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;
    static const TimeSpan kMin, kMax;

    constexpr TimeSpan() = default;
    TimeSpan(int hours, int minutes, int seconds) : TimeSpan(0, hours, minutes, seconds) {}
    TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds = 0);

    static constexpr TimeSpan FromTicks(int64_t ticks) {
        TimeSpan span;
        span._ticks = ticks;
        return span;
    }
    /// These round to whole milliseconds, a half away from zero.
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds) { return FromMilliseconds(seconds * 1000); }
    static TimeSpan FromHours(double hours) { return FromMilliseconds(hours * 3'600'000); }
    static TimeSpan FromDays(double days) { return FromMilliseconds(days * 86'400'000); }

    constexpr int64_t Ticks() const { return _ticks; }
    /// Its parts, each with the sign of the whole.
    constexpr int Days() const { return int(_ticks / kTicksPerDay); }
    constexpr int Hours() const { return int(_ticks / kTicksPerHour % 24); }
    constexpr int Minutes() const { return int(_ticks / kTicksPerMinute % 60); }
    constexpr int Seconds() const { return int(_ticks / kTicksPerSecond % 60); }
    constexpr int Milliseconds() const { return int(_ticks / kTicksPerMillisecond % 1000); }

    constexpr double TotalDays() const { return double(_ticks) / kTicksPerDay; }
    constexpr double TotalHours() const { return double(_ticks) / kTicksPerHour; }
    constexpr double TotalMinutes() const { return double(_ticks) / kTicksPerMinute; }
    constexpr double TotalSeconds() const { return double(_ticks) / kTicksPerSecond; }
    constexpr double TotalMilliseconds() const { return double(_ticks) / kTicksPerMillisecond; }

    TimeSpan Abs() const { return _ticks < 0 ? -*this : *this; }
    TimeSpan operator-() const { return TimeSpan() - *this; }
    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    TimeSpan operator*(int64_t factor) const;
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
    constexpr auto operator<=>(const TimeSpan&) const = default;

    /// "[-][d.]h:m[:s[.fffffff]]", or a number of days.
    static bool Parse(std::string_view text, TimeSpan& span);
    /// "[-][d.]hh:mm:ss[.fffffff]"
    std::string ToString() const;
    /// By a pattern of d, h, m, s, f and F, which shows no sign. All else is quoted, or stands after a backslash:
    /// `hh\:mm`. Throws FormatError.
    std::string ToString(std::string_view pattern) const;

private:
    int64_t _ticks = 0;
};

inline constexpr TimeSpan TimeSpan::kMin = FromTicks(INT64_MIN), TimeSpan::kMax = FromTicks(INT64_MAX);
