#pragma once

#include <cstdint>
#include <string_view>

/// What a field of a request can mean, also within its lists and records: the least and most of a number, of a text's
/// bytes, or of a list's items. The server refuses what lies beyond: `static constexpr Limit kLimits[] = {…};`
/// A field that its request does not name there holds a number from 0 to INT32_MAX, a text of up to 100 bytes, or a
/// list of up to 10,000 items.
struct Limit {
    std::string_view field;
    int64_t least = 0, most = 0;
};
