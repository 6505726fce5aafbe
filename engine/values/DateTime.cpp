#include "engine/values/DateTime.h"

#include <algorithm>
#include <chrono>

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/TimeText.h"

using namespace detail;

namespace {

constexpr int64_t kUnixEpochDay = DateTime::kUnixEpoch.Ticks() / TimeSpan::kTicksPerDay;

constexpr std::pair<std::string_view, std::string_view> kStandardPatterns[] = {{"", "M/d/yyyy h:mm:ss tt"},
                                                                               {"G", "M/d/yyyy h:mm:ss tt"},
                                                                               {"g", "M/d/yyyy h:mm tt"},
                                                                               {"D", "dddd, MMMM d, yyyy"},
                                                                               {"d", "M/d/yyyy"},
                                                                               {"F", "dddd, MMMM d, yyyy h:mm:ss tt"},
                                                                               {"f", "dddd, MMMM d, yyyy h:mm tt"},
                                                                               {"T", "h:mm:ss tt"},
                                                                               {"t", "h:mm tt"},
                                                                               {"M", "MMMM d"},
                                                                               {"Y", "MMMM yyyy"},
                                                                               {"O", "yyyy-MM-ddTHH:mm:ss.fffffffK"},
                                                                               {"o", "yyyy-MM-ddTHH:mm:ss.fffffffK"},
                                                                               {"R", "ddd, dd MMM yyyy HH:mm:ss 'GMT'"},
                                                                               {"r", "ddd, dd MMM yyyy HH:mm:ss 'GMT'"},
                                                                               {"s", "yyyy-MM-ddTHH:mm:ss"},
                                                                               {"u", "yyyy-MM-dd HH:mm:ssZ"}};

void RequireWithin(int64_t value, int64_t lowest, int64_t highest, std::string_view what) {
    if (value < lowest || value > highest) throw std::out_of_range(Format("no date has the {0} {1}", {what, value}));
}

/// A count that is too large stays too large, and never wraps into the range.
int64_t TicksOf(int64_t count, int64_t ticksEach) {
    const int64_t beyond = DateTime::kMax.Ticks() / ticksEach + 1;
    return std::clamp(count, -beyond, beyond) * ticksEach;
}

std::chrono::year_month_day CalendarDay(DateTime time) {
    return std::chrono::sys_days(std::chrono::days(time.Ticks() / TimeSpan::kTicksPerDay - kUnixEpochDay));
}

std::string_view Expanded(std::string_view pattern) {
    if (pattern.size() > 1) return pattern;
    for (const auto& [letter, standard] : kStandardPatterns) {
        if (letter == pattern) return standard;
    }
    throw FormatError("no standard date pattern has this letter");
}

void AppendPart(std::string& text, DateTime time, LetterRun run) {
    const auto number = [&](int value) { AppendPadded(text, value, std::min<size_t>(run.count, 2)); };
    const auto numberOrName = [&](int value, std::string_view name) {
        if (run.count <= 2) return number(value);
        text += run.count == 3 ? name.substr(0, 3) : name;
    };
    switch (run.letter) {
        case 'y': AppendPadded(text, run.count <= 2 ? time.Year() % 100 : time.Year(), run.count); break;
        case 'M': numberOrName(time.Month(), kMonthNames[time.Month() - 1]); break;
        case 'd': numberOrName(time.Day(), kDayNames[int(time.Weekday())]); break;
        case 'H': number(time.Hour()); break;
        case 'h': number((time.Hour() + 11) % 12 + 1); break;
        case 'm': number(time.Minute()); break;
        case 's': number(time.Second()); break;
        case 'f':
        case 'F': AppendFraction(text, time.Ticks() % TimeSpan::kTicksPerSecond, run); break;
        case 't': text += std::string_view(time.Hour() < 12 ? "AM" : "PM").substr(0, run.count); break;
        case 'K': text += time.Kind() == DateTimeKind::Utc ? "Z" : ""; break;
        default: text.append(run.count, run.letter);
    }
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond) {
    RequireWithin(day, 1, DaysInMonth(year, month), "day");
    RequireWithin(hour, 0, 23, "hour");
    RequireWithin(minute, 0, 59, "minute");
    RequireWithin(second, 0, 59, "second");
    RequireWithin(millisecond, 0, 999, "millisecond");
    const auto sinceEpoch = std::chrono::sys_days(std::chrono::year(year) / month / day).time_since_epoch();
    *this = kUnixEpoch + TimeSpan(int(sinceEpoch.count()), hour, minute, second, millisecond);
}

DateTime DateTime::FromTicks(int64_t ticks, DateTimeKind kind) {
    RequireWithin(ticks, 0, kMax.Ticks(), "tick");
    return {ticks, kind};
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    return kUnixEpoch.AddTicks(TicksOf(seconds, TimeSpan::kTicksPerSecond));
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    return kUnixEpoch.AddTicks(TicksOf(milliseconds, TimeSpan::kTicksPerMillisecond));
}

int DateTime::DaysInMonth(int year, int month) {
    constexpr int kDays[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    RequireWithin(year, 1, 9999, "year");
    RequireWithin(month, 1, 12, "month");
    return month == 2 && IsLeapYear(year) ? 29 : kDays[month - 1];
}

int64_t DateTime::UnixSeconds() const {
    return Ticks() / TimeSpan::kTicksPerSecond - kUnixEpoch.Ticks() / TimeSpan::kTicksPerSecond;
}

int64_t DateTime::UnixMilliseconds() const { return UnixSeconds() * 1000 + Millisecond(); }

int DateTime::Year() const { return int(CalendarDay(*this).year()); }
int DateTime::Month() const { return int(unsigned(CalendarDay(*this).month())); }
int DateTime::Day() const { return int(unsigned(CalendarDay(*this).day())); }

DateTime DateTime::AddMilliseconds(double milliseconds) const {
    if (milliseconds != milliseconds) throw std::out_of_range("a date cannot be moved by NaN");
    return AddTicks(TicksOf(Saturate<int64_t>(RoundHalfAway(milliseconds)), TimeSpan::kTicksPerMillisecond));
}

DateTime DateTime::AddMonths(int64_t months) const {
    const int64_t sinceYearZero = Year() * 12 + Month() - 1 + months;
    const int year = Saturate<int>(sinceYearZero / 12), month = int(sinceYearZero % 12) + 1;
    return DateTime(year, month, std::min(Day(), DaysInMonth(year, month))).WithKind(Kind()) + TimeOfDay();
}

std::string DateTime::ToString() const { return ToString("yyyy-MM-ddTHH:mm:ss.FFFFFFFK"); }

std::string DateTime::ToString(std::string_view pattern) const {
    pattern = Expanded(pattern);
    std::string text;
    while (const std::optional<LetterRun> run = NextRun(pattern, text)) AppendPart(text, *this, *run);
    return text;
}
