#include "engine/values/NumberText.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/values/BigInt.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace detail {
namespace {

/// A number as digits, so that all kinds are rounded and written alike: 0.digits times ten to the `point`.
struct Decimal {
    std::string digits;  // without zeros at either end, so empty for zero
    int point;
    bool isNegative;

    Decimal(std::string_view allDigits, int digitsBeforePoint, bool hasMinus)
        : digits(allDigits), point(digitsBeforePoint), isNegative(hasMinus) {
        DropClosingZeros();
    }

    int Count() const { return int(digits.size()); }
    char At(int index) const { return index >= 0 && index < Count() ? digits[size_t(index)] : '0'; }
    void Shift(int places) { point += digits.empty() ? 0 : places; }

    void RoundToDigits(int kept) {
        if (kept >= Count()) return;
        const bool goesUp = At(kept) >= '5';
        digits.resize(size_t(std::max(kept, 0)));
        if (!goesUp) return DropClosingZeros();
        while (digits.ends_with('9')) digits.pop_back();
        if (!digits.empty()) {
            ++digits.back();
        } else {
            digits = "1";
            ++point;
        }
    }

    void DropClosingZeros() {
        while (digits.ends_with('0')) digits.pop_back();
        if (!digits.empty()) return;
        point = 0;
        isNegative = false;
    }
};

/// A letter and up to two digits: "N0".
struct StandardPattern {
    char letter;  // in upper case
    bool isLowerCase;
    std::optional<int> precision;
};

std::optional<StandardPattern> AsStandard(std::string_view pattern) {
    if (pattern.empty()) return StandardPattern{'G', false, std::nullopt};
    if (pattern.size() > 3 || !IsAsciiLetter(pattern[0])) return std::nullopt;
    StandardPattern standard{char(pattern[0] & ~32), pattern[0] >= 'a', std::nullopt};
    for (const char digit : pattern.substr(1)) {
        if (!IsAsciiDigit(digit)) return std::nullopt;
        standard.precision = standard.precision.value_or(0) * 10 + digit - '0';
    }
    return standard;
}

/// `place` counts from the point: 1 is the ones, 4 the thousands.
void AppendWholeDigit(std::string& text, const Decimal& number, int place, bool isGrouped) {
    text += number.At(number.point - place);
    if (isGrouped && place > 1 && place % 3 == 1) text += ',';
}

void AppendFixed(std::string& text, Decimal& number, int decimals, bool isGrouped = false, int leastWhole = 1) {
    number.RoundToDigits(number.point + decimals);
    if (number.isNegative) text += '-';
    for (int place = std::max({number.point, leastWhole, 1}); place > 0; --place) {
        AppendWholeDigit(text, number, place, isGrouped);
    }
    if (decimals > 0) text += '.';
    for (int i = 0; i < decimals; ++i) text += number.At(number.point + i);
}

void AppendScientific(std::string& text, Decimal& number, int decimals, bool isLowerCase, size_t exponentWidth) {
    number.RoundToDigits(decimals + 1);
    const int exponent = number.digits.empty() ? 0 : number.point - 1;
    number.Shift(-exponent);
    AppendFixed(text, number, decimals);
    const std::string digits = std::to_string(std::abs(exponent));
    text += {isLowerCase ? 'e' : 'E', exponent < 0 ? '-' : '+'};
    text.append(exponentWidth - std::min(exponentWidth, digits.size()), '0').append(digits);
}

void AppendGeneral(std::string& text, Decimal& number, int mostWhole, bool isLowerCase) {
    constexpr int kSmallestPlainPoint = -3;  // 0.0001
    if (number.point > mostWhole || number.point < kSmallestPlainPoint) {
        return AppendScientific(text, number, number.Count() - 1, isLowerCase, 2);
    }
    AppendFixed(text, number, std::max(number.Count() - number.point, 0));
}

/// `ownDigits` is the precision of a float or double, and none for an integer.
void AppendStandard(std::string& text, Decimal& number, StandardPattern pattern, std::optional<int> ownDigits) {
    const auto& [letter, isLowerCase, precision] = pattern;
    if (letter == 'F' || letter == 'N') return AppendFixed(text, number, precision.value_or(2), letter == 'N');
    if (letter == 'D' && !ownDigits) return AppendFixed(text, number, 0, false, precision.value_or(1));
    if (letter == 'E') return AppendScientific(text, number, precision.value_or(6), isLowerCase, 3);
    if (letter == 'P') {
        number.Shift(2);
        AppendFixed(text, number, precision.value_or(2), true);
        return text.push_back('%');
    }
    if (letter != 'G' && letter != 'R') throw FormatError("this number has no pattern with that letter");
    const bool isCut = letter == 'G' && precision > 0;
    if (isCut) number.RoundToDigits(*precision);
    AppendGeneral(text, number, isCut ? *precision : ownDigits.value_or(INT32_MAX), isLowerCase && letter == 'G');
}

/// One section of a pattern such as "#,0.##".
class Picture {
public:
    explicit Picture(std::string_view section) : _section(section) {
        bool isAfterPoint = false;
        int commas = 0;  // since the last digit
        Walk(nullptr, [&](char mark) {
            if (mark == '.') isAfterPoint = true;
            if (mark == '%') _shift += 2;
            if (mark == ',' && _whole > 0 && !isAfterPoint) ++commas;
            if (mark != '0' && mark != '#') return;
            if (isAfterPoint) {
                ++_decimals;
                if (mark == '0') _leastDecimals = _decimals;
            } else {
                ++_whole;
                if (mark == '0' || _leastWhole > 0) ++_leastWhole;
                _isGrouped |= commas > 0;
                commas = 0;
            }
        });
        _shift -= 3 * commas;  // "0," counts in thousands
    }

    void Round(Decimal& number) const {
        number.Shift(_shift);
        number.RoundToDigits(number.point + _decimals);
    }

    void Append(std::string& text, const Decimal& number) const {
        const int decimals = std::max(_leastDecimals, number.Count() - number.point);
        int place = std::max(number.point, _leastWhole), wholeMarks = _whole, decimalsWritten = 0;
        bool isAfterPoint = false;
        const auto writeWholeDownTo = [&](int last) {
            for (; place >= std::max(last, 1); --place) AppendWholeDigit(text, number, place, _isGrouped);
        };
        Walk(&text, [&](char mark) {
            if (mark == '0' || mark == '#') {
                if (!isAfterPoint) return writeWholeDownTo(wholeMarks--);
                if (decimalsWritten < decimals) text += number.At(number.point + decimalsWritten++);
            } else if (mark == '.') {
                writeWholeDownTo(1);
                if (!isAfterPoint && decimals > 0) text += '.';
                isAfterPoint = true;
            } else if (mark != ',') {
                text += mark;
            }
        });
    }

private:
    template <class Visit> void Walk(std::string* literals, Visit visit) const {
        for (std::string_view rest = _section; !rest.empty();) {
            const size_t literal = LiteralSize(rest);
            if (literal == 0) visit(rest.front());
            if (literal > 0 && literals) AppendLiteral(*literals, rest.substr(0, literal));
            rest.remove_prefix(std::max<size_t>(literal, 1));
        }
    }

    std::string_view _section;
    int _whole = 0, _leastWhole = 0, _decimals = 0, _leastDecimals = 0, _shift = 0;
    bool _isGrouped = false;
};

/// For positive numbers, negative ones and zero; empty where the pattern has none.
std::array<std::string_view, 3> SectionsOf(std::string_view pattern) {
    std::array<std::string_view, 3> sections;
    for (std::string_view& section : sections) {
        size_t end = 0;
        while (end < pattern.size() && pattern[end] != ';')
            end += std::max<size_t>(LiteralSize(pattern.substr(end)), 1);
        section = pattern.substr(0, end);
        pattern.remove_prefix(std::min(end + 1, pattern.size()));
    }
    return sections;
}

void AppendPictured(std::string& text, Decimal& number, std::string_view pattern) {
    const auto [positive, negative, zero] = SectionsOf(pattern);
    const bool showsOwnSign = number.isNegative && !negative.empty();
    Picture picture(showsOwnSign ? negative : positive);
    picture.Round(number);
    if (number.digits.empty()) picture = Picture(zero.empty() ? positive : zero);
    if (number.isNegative && !showsOwnSign) text += '-';
    picture.Append(text, number);
}

void AppendWhole(std::string& text, std::string_view digits, bool isNegative, std::string_view pattern) {
    Decimal number(digits, int(digits.size()), isNegative);
    const std::optional<StandardPattern> standard = AsStandard(pattern);
    standard ? AppendStandard(text, number, *standard, std::nullopt) : AppendPictured(text, number, pattern);
}

bool IsHexadecimal(const std::optional<StandardPattern>& standard) { return standard && standard->letter == 'X'; }

void AppendHexadecimal(std::string& text, BigInt rest, StandardPattern pattern) {
    const std::string_view letters = pattern.isLowerCase ? "0123456789abcdef" : "0123456789ABCDEF";
    const size_t start = text.size();
    if (rest < 0) throw FormatError("a negative big integer has no hexadecimal form");
    for (int left = std::max(pattern.precision.value_or(1), 1); left > 0 || !rest.IsZero(); --left, rest /= 16) {
        text.insert(start, 1, letters[size_t((rest % 16).ToInt32())]);
    }
}

/// With so many digits, or else with the fewest that read back as the same number.
template <class Real> Decimal DecimalOf(Real value, std::optional<int> digits) {
    constexpr auto kForm = std::chars_format::scientific;
    char buffer[32];
    char* const end = digits ? std::to_chars(buffer, std::end(buffer), std::abs(value), kForm, *digits - 1).ptr
                             : std::to_chars(buffer, std::end(buffer), std::abs(value), kForm).ptr;
    char* const mark = std::find(buffer, end, 'e');
    int exponent = 0;
    std::from_chars(mark + (mark[1] == '+' ? 2 : 1), end, exponent);
    return {std::string_view(buffer, std::remove(buffer, mark, '.')), exponent + 1, value < 0};
}

}  // namespace

void AppendIntegerText(std::string& text, uint64_t bits, bool isNegative, size_t bytes, std::string_view pattern) {
    if (const auto standard = AsStandard(pattern); IsHexadecimal(standard)) {
        return AppendHexadecimal(text, bits & UINT64_MAX >> (64 - 8 * bytes), *standard);
    }
    char buffer[20];
    const std::string_view digits(buffer, std::to_chars(buffer, std::end(buffer), isNegative ? -bits : bits).ptr);
    if (!pattern.empty()) return AppendWhole(text, digits, isNegative, pattern);
    if (isNegative) text += '-';
    text += digits;
}

void AppendBigText(std::string& text, const BigInt& value, std::string_view pattern) {
    if (const auto standard = AsStandard(pattern); IsHexadecimal(standard)) {
        return AppendHexadecimal(text, value, *standard);
    }
    AppendWhole(text, value.Abs().ToString(), value < 0, pattern);
}

void AppendRealText(std::string& text, double value, bool isFloat, std::string_view pattern) {
    if (!std::isfinite(value)) {
        text += std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
        return;
    }
    const int ownDigits = isFloat ? 7 : 15, mostDigits = isFloat ? 9 : 17;
    const std::optional<StandardPattern> standard = AsStandard(pattern);
    std::optional<int> digits = ownDigits;
    if (standard && standard->letter == 'R') digits.reset();
    if (standard && (standard->letter == 'G' || standard->letter == 'E') && standard->precision) {
        digits = std::clamp(*standard->precision + (standard->letter == 'E' ? 1 : 0), ownDigits, mostDigits);
    }
    Decimal number = isFloat ? DecimalOf(float(value), digits) : DecimalOf(value, digits);
    standard ? AppendStandard(text, number, *standard, ownDigits) : AppendPictured(text, number, pattern);
}

}  // namespace detail
