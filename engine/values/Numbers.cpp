#include "engine/values/Numbers.h"

#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

#include "engine/values/Strings.h"

namespace {

template <class Number> std::optional<Number> ReadWhole(std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

template <class Real> std::optional<Real> ReadReal(std::string_view text) {
    if (const auto whole = ReadWhole<uint16_t>(text)) return Real(*whole);  // the usual case, and much faster
    if (text == "NaN" || text == "Infinity" || text == "-Infinity") return ReadWhole<Real>(text);
    const size_t first = text.starts_with('-') ? 1 : 0;
    if (first == text.size() || !(IsAsciiDigit(text[first]) || text[first] == '.')) return std::nullopt;
    const size_t lastComma = text.rfind(',');
    if (lastComma == std::string_view::npos) return ReadWhole<Real>(text);
    if (lastComma > text.find_first_of(".eE")) return std::nullopt;
    return ReadWhole<Real>(ReplaceAll(text, ",", ""));
}

template <class Round> double RoundAt(double value, int decimals, Round round) {
    if (decimals == 0) return round(value);
    constexpr double kWithoutFractions = 1e16;
    const double scale = std::pow(10.0, decimals);
    return std::abs(value) < kWithoutFractions ? round(value * scale) / scale : value;
}

}  // namespace

void detail::ThrowOverflow() { throw std::overflow_error("the number is out of range"); }

double RoundHalfEven(double value, int decimals) {
    return RoundAt(value, decimals, [](double scaled) { return std::nearbyint(scaled); });
}

double RoundHalfAway(double value, int decimals) {
    return RoundAt(value, decimals, [](double scaled) { return std::round(scaled); });
}

int32_t RoundToInt(double value) { return Saturate<int32_t>(RoundHalfEven(value)); }
int32_t CeilToInt(double value) { return Saturate<int32_t>(std::ceil(value)); }

template <class Number> std::optional<Number> ParseNumber(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    if constexpr (std::floating_point<Number>) {
        return ReadReal<Number>(text);
    } else {
        return ReadWhole<Number>(text);
    }
}

template std::optional<int8_t> ParseNumber(std::string_view);
template std::optional<uint8_t> ParseNumber(std::string_view);
template std::optional<int16_t> ParseNumber(std::string_view);
template std::optional<uint16_t> ParseNumber(std::string_view);
template std::optional<int32_t> ParseNumber(std::string_view);
template std::optional<uint32_t> ParseNumber(std::string_view);
template std::optional<int64_t> ParseNumber(std::string_view);
template std::optional<uint64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);
