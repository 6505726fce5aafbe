#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Two lower-case digits for each byte.
std::string ToHex(std::string_view bytes);
/// Takes both cases. None unless the whole text is pairs of digits.
std::optional<std::string> FromHex(std::string_view text);
