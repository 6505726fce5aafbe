/*
 * Computes, reads and writes spans as signed 64-bit tick counts. Sums and products run in 128 bits
 * and pass through Narrowed, which throws when the result does not fit; Parse tests the range
 * first and answers false instead. Parse works through a TimeScanner from left to right, and both
 * ToString forms rely on the same loop over a pattern's letter runs.
 */
#include "engine/values/TimeSpan.h"

#include <cstdlib>

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "engine/values/TimeText.h"

using namespace detail;

namespace {

using WideTicks = __int128;

bool IsInRange(WideTicks ticks) { return ticks >= INT64_MIN && ticks <= INT64_MAX; }

TimeSpan Narrowed(WideTicks ticks) {
    if (!IsInRange(ticks)) throw std::overflow_error("the time span is too long");
    return TimeSpan::FromTicks(int64_t(ticks));
}

}  // namespace

// Widening the days first carries the sum in 128 bits. Parts may exceed their usual range: 25
// hours make one day and one hour.
TimeSpan::TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds)
    : TimeSpan(Narrowed((((WideTicks{days} * 24 + hours) * 60 + minutes) * 60 + seconds) * kTicksPerSecond +
                        milliseconds * kTicksPerMillisecond)) {}

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    return FromTicks(kTicksPerMillisecond) * CheckedCast<int64_t>(RoundHalfAway(milliseconds));
}

TimeSpan TimeSpan::operator+(TimeSpan other) const { return Narrowed(WideTicks{_ticks} + other._ticks); }
TimeSpan TimeSpan::operator-(TimeSpan other) const { return Narrowed(WideTicks{_ticks} - other._ticks); }
TimeSpan TimeSpan::operator*(int64_t factor) const { return Narrowed(WideTicks{_ticks} * factor); }

bool TimeSpan::Parse(std::string_view text, TimeSpan& span) {
    TimeScanner scanner{Trim(text)};
    const bool isNegative = scanner.Skip('-');
    std::optional<int> days = 0;
    if (!scanner.IsAtClock()) {
        days = scanner.Number(8);
        // Digits without a ":" after them are days, and must end the text or lead by "." to a
        // clock: "5" and "5.1:30" pass, "5." and "1.5" do not.
        if (!days || !(scanner.rest.empty() || (scanner.Skip('.') && scanner.IsAtClock()))) return false;
    }
    const std::optional<int64_t> clock = scanner.rest.empty() ? 0 : scanner.Clock();
    if (!clock || !scanner.rest.empty()) return false;
    // The sign covers days and clock alike, so "-1.12:00" is minus 36 hours. Eight digits of days
    // can exceed 64 bits, hence the range check.
    const WideTicks ticks = (WideTicks{*days} * kTicksPerDay + *clock) * (isNegative ? -1 : 1);
    if (!IsInRange(ticks)) return false;
    span = Narrowed(ticks);
    return true;
}

std::string TimeSpan::ToString() const {
    // The pattern shows no sign, so it goes in front once: minus 90 seconds gives "-00:01:30".
    std::string text = _ticks < 0 ? "-" : "";
    if (Days() != 0) text += ToString("d'.'");
    return text + ToString(_ticks % kTicksPerSecond == 0 ? "hh':'mm':'ss" : "hh':'mm':'ss'.'fffffff");
}

std::string TimeSpan::ToString(std::string_view pattern) const {
    if (pattern.empty() || pattern == "c") return ToString();
    std::string text;
    while (const std::optional<LetterRun> run = NextRun(pattern, text)) {
        switch (run->letter) {
            case 'd': AppendPadded(text, std::abs(Days()), run->count); break;
            case 'h': AppendPadded(text, std::abs(Hours()), run->count); break;
            case 'm': AppendPadded(text, std::abs(Minutes()), run->count); break;
            case 's': AppendPadded(text, std::abs(Seconds()), run->count); break;
            case 'f':
            // The remainder is under one second, so its absolute value exists even for kMin.
            case 'F': AppendFraction(text, std::abs(_ticks % kTicksPerSecond), *run); break;
            default: throw FormatError("a time span's pattern has a character that is not quoted");
        }
    }
    return text;
}
