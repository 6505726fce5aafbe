/*
 * Breaks time patterns into letter runs, writes padded numbers and fractions of a second, and
 * scans clock times. NextRun copies literals to the output before it hands back a run, so the
 * caller appends that run's value next. Skip, Number and Clock take what they read off the front
 * of `rest`, so calls follow the order of the text, and a failed read can leave `rest` shortened.
 */
#include "engine/values/TimeText.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/TimeSpan.h"

namespace detail {

std::optional<LetterRun> NextRun(std::string_view& pattern, std::string& text) {
    while (!pattern.empty()) {
        if (const size_t size = LiteralSize(pattern)) {
            AppendLiteral(text, pattern.substr(0, size));
            pattern.remove_prefix(size);
        } else if (pattern.front() == '%') {  // makes a single letter a pattern
            pattern.remove_prefix(1);
        } else {
            // A run that reaches the pattern's end gives npos, which the min turns into the size.
            const LetterRun run{pattern.front(), std::min(pattern.find_first_not_of(pattern.front()), pattern.size())};
            pattern.remove_prefix(run.count);
            return run;
        }
    }
    return std::nullopt;
}

void AppendPadded(std::string& text, int64_t number, size_t width) {
    const std::string digits = std::to_string(number);
    // Wider numbers stay whole, since the min keeps the unsigned difference from wrapping. A minus
    // counts as a digit: -5 at width 3 gives "0-5".
    text.append(width - std::min(width, digits.size()), '0').append(digits);
}

void AppendFraction(std::string& text, int64_t ticks, LetterRun run) {
    constexpr size_t kDigits = 7;
    if (run.count > kDigits) throw FormatError("a second has only seven decimals");
    std::string digits;
    // 500,000 ticks become "0500000", which "ff" then cuts, without rounding, to "05".
    AppendPadded(digits, ticks, kDigits);
    digits.resize(run.count);
    if (run.letter == 'F') digits.resize(digits.find_last_not_of('0') + 1);
    // When `F` has only zeros to show, the point before them goes too.
    if (digits.empty() && text.ends_with('.')) text.pop_back();
    text += digits;
}

bool TimeScanner::Skip(char expected) {
    if (!rest.starts_with(expected)) return false;
    rest.remove_prefix(1);
    return true;
}

size_t TimeScanner::DigitsAhead() const { return std::min(rest.find_first_not_of("0123456789"), rest.size()); }

std::optional<int> TimeScanner::Number(size_t mostDigits) {
    const std::string_view digits = rest.substr(0, DigitsAhead());
    rest.remove_prefix(digits.size());
    return digits.size() <= mostDigits ? ParseNumber<int>(digits) : std::nullopt;
}

std::optional<int64_t> TimeScanner::Clock() {
    // Declarators are evaluated from left to right, so the hour is read before the minute.
    const std::optional<int> hour = Number(2), minute = Skip(':') ? Number(2) : std::nullopt;
    const bool hasSeconds = Skip(':');
    const std::optional<int> second = hasSeconds ? Number(2) : 0;
    if (!hour || !minute || !second || *hour > 23 || *minute > 59 || *second > 59) return std::nullopt;
    int64_t ticks = TimeSpan(*hour, *minute, *second).Ticks();
    // A fraction needs seconds: "1:30.5" leaves ".5" in `rest`, for which TimeSpan::Parse refuses
    // the text.
    if (!hasSeconds || !Skip('.')) return ticks;

    const std::string_view decimals = rest.substr(0, DigitsAhead());
    if (decimals.empty()) return std::nullopt;
    int64_t worth = TimeSpan::kTicksPerSecond;
    // ".25" adds 2 * 1,000,000 and 5 * 100,000 ticks. From the eighth decimal on `worth` is 0, so
    // those digits add nothing.
    for (const char digit : decimals) ticks += (digit - '0') * (worth /= 10);
    rest.remove_prefix(decimals.size());
    return ticks;
}

}  // namespace detail
