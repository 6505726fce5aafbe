#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The standard alphabet, padded with "=", in one line.
std::string ToBase64(std::string_view bytes);
/// Passes over white space. None for any other foreign character, and for padding that is missing or misplaced.
std::optional<std::string> FromBase64(std::string_view text);
