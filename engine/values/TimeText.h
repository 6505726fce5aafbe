#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// What the texts of dates and of time spans share.
namespace detail {

inline constexpr std::string_view kMonthNames[] = {"January",   "February", "March",    "April",
                                                   "May",       "June",     "July",     "August",
                                                   "September", "October",  "November", "December"};
inline constexpr std::string_view kDayNames[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                 "Thursday", "Friday", "Saturday"};

struct LetterRun {
    char letter;
    size_t count;
};

/// Takes the next run of equal characters off a pattern. What is quoted or escaped before it goes to `text`.
std::optional<LetterRun> NextRun(std::string_view& pattern, std::string& text);
void AppendPadded(std::string& text, int64_t number, size_t width);
/// "fff" gives three digits of a second, "FFF" the same without closing zeros.
void AppendFraction(std::string& text, int64_t ticks, LetterRun run);

struct TimeScanner {
    std::string_view rest;

    bool Skip(char expected);
    size_t DigitsAhead() const;
    /// None when there are no digits, or more.
    std::optional<int> Number(size_t mostDigits);
    bool IsAtClock() const { return rest.substr(DigitsAhead()).starts_with(':'); }
    /// "h:m[:s[.f]]" as ticks since midnight.
    std::optional<int64_t> Clock();
};

}  // namespace detail
