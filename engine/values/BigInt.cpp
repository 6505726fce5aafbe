/*
 * Arithmetic runs on 64-bit integers as long as operands and result fit, and falls back to GMP
 * otherwise. Calculated brings GMP results back to the small form whenever possible, so `_large`
 * is set only for values beyond 64 bits. For those, `_small` holds the nearest end of the range,
 * which lets sign, zero test and saturating conversions work without GMP. Comparison relies on
 * this single form for each value.
 */
#include "engine/values/BigInt.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <gmp.h>

#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

// GMP's signed functions take a long, and View shows a small value as a single limb, so both must
// have 64 bits.
static_assert(sizeof(long) == sizeof(int64_t) && sizeof(mp_limb_t) == sizeof(int64_t));

struct BigInt::Large {
    mpz_t number;
};

/// Shows GMP a value of either size, without asking for memory.
class BigInt::View {
public:
    // GMP stores the sign in the limb count, so Sign() serves as the size: -5 is the limb 5 with
    // size -1, and zero has size 0. The BigInt must outlive the view, which only borrows its
    // number.
    explicit View(const BigInt& value)
        : _magnitude(static_cast<mp_limb_t>(value._small < 0 ? -value._small : value._small)),
          _shown(value._large ? value._large->number : mpz_roinit_n(_small, &_magnitude, value.Sign())) {}
    // `_shown` may point into this very object, so a copy would refer to the original's members.
    View(const View&) = delete;

    mpz_srcptr Get() const { return _shown; }

private:
    mp_limb_t _magnitude;
    mpz_t _small;
    mpz_srcptr _shown;
};

namespace {

/// GMP would end the process.
void RequireDivisor(const BigInt& divisor) {
    if (divisor.IsZero()) throw std::domain_error("division by zero");
}

}  // namespace

BigInt::Large* BigInt::Copy(const Large& large) {
    auto* copy = new Large;
    mpz_init_set(copy->number, large.number);
    return copy;
}

void BigInt::Delete(Large* large) {
    mpz_clear(large->number);
    delete large;
}

// The result owns the number from the start, so its destructor frees it when a small value is
// returned instead. For example, 2^63 doesn't fit: it stays large, with INT64_MAX in `_small`,
// while -2^63 becomes small.
template <class Calculate> BigInt BigInt::Calculated(Calculate calculate) {
    BigInt result;
    result._large = new Large;
    const mpz_ptr number = result._large->number;
    mpz_init(number);
    calculate(number);
    if (mpz_fits_slong_p(number)) return mpz_get_si(number);
    result._small = mpz_sgn(number) < 0 ? INT64_MIN : INT64_MAX;
    return result;
}

template <class Operation> BigInt BigInt::Combined(const BigInt& a, const BigInt& b, Operation operation) {
    return Calculated([&](mpz_ptr result) { operation(result, View(a).Get(), View(b).Get()); });
}

BigInt BigInt::FromDouble(double value) {
    if (detail::Fits<int64_t>(value)) return int64_t(value);
    // This must come before mpz_set_d, which can't take NaN or an infinity.
    if (!std::isfinite(value)) detail::ThrowOverflow();
    return Calculated([&](mpz_ptr result) { mpz_set_d(result, value); });
}

// The constructor relies on this for large unsigned values: 2^64 - 1 arrives as -1, and adding
// 2^64 puts it right.
BigInt BigInt::Pow(const BigInt& base, uint32_t exponent) {
    return Calculated([&](mpz_ptr result) { mpz_pow_ui(result, View(base).Get(), exponent); });
}

// Works for large values too, since `_small` is then already the nearest end of the 64-bit range.
int32_t BigInt::ToInt32() const { return Saturate<int32_t>(_small); }

double BigInt::ToDouble() const {
    if (!_large) return double(_small);
    // Through the text, since GMP cuts towards zero, which would show 10^23 as 9.99e22.
    return ParseNumber<double>(ToString()).value_or(Sign() * HUGE_VAL);
}

BigInt operator+(const BigInt& a, const BigInt& b) {
    // The builtin returns true on overflow, and the sum is then calculated anew by GMP.
    // Subtraction and multiplication work the same way.
    if (int64_t sum; !a._large && !b._large && !__builtin_add_overflow(a._small, b._small, &sum)) return sum;
    return BigInt::Combined(a, b, mpz_add);
}

BigInt operator-(const BigInt& a, const BigInt& b) {
    if (int64_t rest; !a._large && !b._large && !__builtin_sub_overflow(a._small, b._small, &rest)) return rest;
    return BigInt::Combined(a, b, mpz_sub);
}

BigInt operator*(const BigInt& a, const BigInt& b) {
    if (int64_t all; !a._large && !b._large && !__builtin_mul_overflow(a._small, b._small, &all)) return all;
    return BigInt::Combined(a, b, mpz_mul);
}

BigInt operator/(const BigInt& a, const BigInt& b) {
    RequireDivisor(b);
    // INT64_MIN is left to GMP because dividing it by -1 gives 2^63, which 64 bits can't hold. The
    // remainder needs the same exception, as the built-in one is undefined there.
    if (!a._large && !b._large && a._small != INT64_MIN) return a._small / b._small;
    return BigInt::Combined(a, b, mpz_tdiv_q);
}

BigInt operator%(const BigInt& a, const BigInt& b) {
    RequireDivisor(b);
    if (!a._large && !b._large && a._small != INT64_MIN) return a._small % b._small;
    return BigInt::Combined(a, b, mpz_tdiv_r);
}

int BigInt::CompareLarge(const BigInt& other) const { return mpz_cmp(View(*this).Get(), View(other).Get()); }

bool BigInt::Parse(std::string_view text, BigInt& value) {
    // Failure here means either too many digits or no number at all, which the rest tells apart.
    // `value` changes only on success.
    if (const std::optional<int64_t> small = ParseNumber<int64_t>(text)) {
        value = *small;
        return true;
    }
    text = Trim(text);
    const bool isNegative = text.starts_with('-');
    const std::string digits(text.substr(isNegative || text.starts_with('+') ? 1 : 0));
    // GMP would skip white space between digits, so they are checked first. A second sign, as in
    // "+-5", fails here as well.
    if (digits.empty() || !std::all_of(digits.begin(), digits.end(), IsAsciiDigit)) return false;
    value = Calculated([&](mpz_ptr result) {
        mpz_set_str(result, digits.c_str(), 10);
        if (isNegative) mpz_neg(result, result);
    });
    return true;
}

std::string BigInt::ToString() const {
    if (!_large) return std::to_string(_small);
    // mpz_sizeinbase leaves out the sign and may be one too high in base 10, so the text is cut at
    // its first zero afterwards.
    std::string text(mpz_sizeinbase(_large->number, 10) + 2, '\0');  // with room for a sign and the closing zero
    mpz_get_str(text.data(), 10, _large->number);
    text.resize(text.find('\0'));
    return text;
}
