#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class BigInt;

// The number patterns that Format.h describes.
namespace detail {

void AppendIntegerText(std::string& text, uint64_t bits, bool isNegative, size_t bytes, std::string_view pattern);
void AppendRealText(std::string& text, double value, bool isFloat, std::string_view pattern);
void AppendBigText(std::string& text, const BigInt& value, std::string_view pattern);

}  // namespace detail
