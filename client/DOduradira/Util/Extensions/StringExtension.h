#pragma once

#include <string>

#include "engine/base/Names.h"

// Indexes and lengths count UTF-16 units.

/// Throws std::out_of_range unless that piece lies within the text.
std::string Replace(std::string_view text, int32_t index, int32_t length, std::string_view replacement);
/// From left to right, without overlaps. An empty `search` is never found.
std::vector<int32_t> AllIndexesOf(std::string_view text, std::string_view search);

/// What stands before the first dot.
constexpr std::string_view ToWithoutExtension(std::string_view name) { return name.substr(0, name.find('.')); }

/// The member with exactly this name, or else the value 0.
template <NamedEnum Enum> Enum ToEnum(std::string_view name) { return FromName<Enum>(name).value_or(Enum{}); }
