#include <algorithm>
#include <span>
#include <utility>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/Strings.h"
#include "engine/values/TimeText.h"
#include "engine/values/Unicode.h"

using namespace detail;

namespace {

constexpr int kLastYearOfTwoDigits = 2049;

/// Whole, or its first three letters.
std::optional<int> IndexOfName(std::span<const std::string_view> names, std::string_view word) {
    for (int i = 0; const std::string_view name : names) {
        if (EqualsIgnoringCase(word, name) || EqualsIgnoringCase(word, name.substr(0, 3))) return i;
        ++i;
    }
    return std::nullopt;
}

/// Collects the pieces of a date in whatever order they come, and only then decides what its numbers mean.
class DateReader {
public:
    explicit DateReader(std::string_view text) : _scanner{Trim(text)} {}

    std::optional<DateTime> Read() {
        while (!_scanner.rest.empty()) {
            if (!ReadPiece()) return std::nullopt;
        }
        const std::optional<DateTime> date = Date();
        if (!date || (_weekday && *_weekday != int(date->Weekday()))) return std::nullopt;
        const int64_t ticks = date->Ticks() + _clock.value_or(0) - _offset.value_or(0);
        if (ticks < 0 || ticks > DateTime::kMax.Ticks()) return std::nullopt;
        return DateTime::FromTicks(ticks, _offset || _isUtc ? DateTimeKind::Utc : DateTimeKind::Unspecified);
    }

private:
    struct Number {
        int value;
        bool isYear;  // it has more than two digits
    };

    template <class T> static bool SetOnce(std::optional<T>& piece, std::optional<T> value) {
        if (piece || !value) return false;
        piece = value;
        return true;
    }

    bool ReadPiece() {
        const char next = _scanner.rest.front();
        if (IsAsciiLetter(next)) return ReadWord();
        if (IsAsciiDigit(next)) return _scanner.IsAtClock() ? SetOnce(_clock, _scanner.Clock()) : ReadNumber();
        _scanner.Skip(next);
        if (_clock && (next == '+' || next == '-')) return ReadOffset(next == '-' ? -1 : 1);
        return std::string_view(" \t,./-").find(next) != std::string_view::npos;
    }

    bool ReadNumber() {
        const bool isYear = _scanner.DigitsAhead() > 2;
        const std::optional<int> value = _scanner.Number(4);
        if (value) _numbers.push_back({*value, isYear});
        return value.has_value();
    }

    bool ReadWord() {
        std::string_view& rest = _scanner.rest;
        const std::string_view word(rest.begin(), std::find_if_not(rest.begin(), rest.end(), IsAsciiLetter));
        rest.remove_prefix(word.size());
        const auto is = [&](std::string_view known) { return EqualsIgnoringCase(word, known); };
        if (is("T")) return _scanner.IsAtClock();
        if (is("Z") || is("GMT") || is("UTC")) return !std::exchange(_isUtc, true);
        if (is("AM") || is("PM")) return MoveToHalfOfDay(is("PM"));
        return SetOnce(_monthIndex, IndexOfName(kMonthNames, word)) || SetOnce(_weekday, IndexOfName(kDayNames, word));
    }

    bool MoveToHalfOfDay(bool isAfternoon) {
        constexpr int64_t kNoon = 12 * TimeSpan::kTicksPerHour;
        if (!_clock && !_numbers.empty() && _numbers.back().value <= 12) {  // "8 PM"
            _clock = _numbers.back().value * TimeSpan::kTicksPerHour;
            _numbers.pop_back();
        }
        if (!_clock || (!isAfternoon && *_clock >= kNoon + TimeSpan::kTicksPerHour)) return false;
        _clock = *_clock % kNoon + (isAfternoon ? kNoon : 0);
        return true;
    }

    /// "9", "09:00" or "0900".
    bool ReadOffset(int sign) {
        const bool isJoined = _scanner.DigitsAhead() > 2;
        const std::optional<int> first = _scanner.Number(4);
        if (!first) return false;
        const int hours = isJoined ? *first / 100 : *first;
        const std::optional<int> minutes = isJoined ? *first % 100 : _scanner.Skip(':') ? _scanner.Number(2) : 0;
        if (!minutes || hours > 14 || *minutes > 59) return false;
        return SetOnce(_offset, {sign * TimeSpan(hours, *minutes, 0).Ticks()});
    }

    std::optional<DateTime> Date() {
        const size_t wanted = _monthIndex ? 2 : 3;
        if (_numbers.empty()) return std::nullopt;
        // The year comes last, unless the first number can be nothing else.
        if (_numbers.front().isYear) std::rotate(_numbers.begin(), _numbers.begin() + 1, _numbers.end());
        if (_numbers.size() + 1 == wanted && _numbers.back().isYear) _numbers.insert(_numbers.end() - 1, {1, false});
        if (_numbers.size() != wanted) return std::nullopt;

        int year = _numbers.back().value;
        if (!_numbers.back().isYear) year += year + 2000 <= kLastYearOfTwoDigits ? 2000 : 1900;
        const int month = _monthIndex ? *_monthIndex + 1 : _numbers.front().value, day = _numbers[wanted - 2].value;
        if (year < 1 || month < 1 || month > 12 || day < 1 || day > DateTime::DaysInMonth(year, month)) return {};
        return DateTime(year, month, day);
    }

    TimeScanner _scanner;
    std::vector<Number> _numbers;
    std::optional<int> _monthIndex, _weekday;
    std::optional<int64_t> _clock, _offset;  // in ticks
    bool _isUtc = false;
};

}  // namespace

bool DateTime::Parse(std::string_view text, DateTime& time) {
    const std::optional<DateTime> read = DateReader(text).Read();
    if (read) time = *read;
    return read.has_value();
}
