#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

/// An integer of any size. One that fits 64 bits needs no memory of its own.
class BigInt {
public:
    static constexpr bool kIsNumber = true;

    constexpr BigInt() = default;
    template <std::integral Integer> BigInt(Integer value) : _small(int64_t(value)) {
        if constexpr (std::unsigned_integral<Integer> && sizeof(Integer) == sizeof(int64_t)) {
            if (_small < 0) *this += Pow(2, 64);
        }
    }
    /// Cuts towards zero. Throws std::overflow_error for NaN and the infinities.
    static BigInt FromDouble(double value);
    static BigInt Pow(const BigInt& base, uint32_t exponent);

    BigInt(const BigInt& other) : _small(other._small), _large(other._large ? Copy(*other._large) : nullptr) {}
    BigInt(BigInt&& other) noexcept : _small(other._small), _large(std::exchange(other._large, nullptr)) {}
    BigInt& operator=(BigInt other) noexcept {
        std::swap(_small, other._small);
        std::swap(_large, other._large);
        return *this;
    }
    ~BigInt() {
        if (_large) Delete(_large);
    }

    /// -1, 0 or 1.
    int Sign() const { return (_small > 0) - (_small < 0); }
    bool IsZero() const { return _small == 0; }
    BigInt Abs() const { return _small < 0 ? -*this : *this; }

    /// What does not fit becomes the nearest end of the range.
    int32_t ToInt32() const;
    int64_t ToInt64() const { return _small; }
    /// The nearest one; an infinity beyond the range.
    double ToDouble() const;
    float ToFloat() const { return float(ToDouble()); }

    BigInt operator-() const { return BigInt() - *this; }
    friend BigInt operator+(const BigInt& a, const BigInt& b);
    friend BigInt operator-(const BigInt& a, const BigInt& b);
    friend BigInt operator*(const BigInt& a, const BigInt& b);
    /// Towards zero, as with built-in integers. A divisor of zero throws std::domain_error.
    friend BigInt operator/(const BigInt& a, const BigInt& b);
    friend BigInt operator%(const BigInt& a, const BigInt& b);
    BigInt& operator+=(const BigInt& other) { return *this = *this + other; }
    BigInt& operator-=(const BigInt& other) { return *this = *this - other; }
    BigInt& operator*=(const BigInt& other) { return *this = *this * other; }
    BigInt& operator/=(const BigInt& other) { return *this = *this / other; }
    BigInt& operator%=(const BigInt& other) { return *this = *this % other; }

    bool operator==(const BigInt& other) const { return (*this <=> other) == 0; }
    std::strong_ordering operator<=>(const BigInt& other) const {
        return _large || other._large ? CompareLarge(other) <=> 0 : _small <=> other._small;
    }

    /// Decimal digits, with or without a sign and white space around them.
    static bool Parse(std::string_view text, BigInt& value);
    std::string ToString() const;

private:
    struct Large;
    class View;

    static Large* Copy(const Large& large);
    static void Delete(Large* large);
    template <class Calculate> static BigInt Calculated(Calculate calculate);
    template <class Operation> static BigInt Combined(const BigInt& a, const BigInt& b, Operation operation);
    int CompareLarge(const BigInt& other) const;

    int64_t _small = 0;       // the value, or the end of the range that is nearest to it
    Large* _large = nullptr;  // only for a value beyond that range
};
