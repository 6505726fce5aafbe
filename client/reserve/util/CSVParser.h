#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/values/OrderedMap.h"

/// Reads comma-separated values whose first line names the columns.
struct CSVParser {
    using Record = OrderedMap<std::string, std::string>;

    // Where lines and fields end. Parse finds the same places in one pass, where these would look ahead at each comma.
    static constexpr std::string_view LINE_SPLIT_RE = R"(\r\n|\n\r|\n|\r)";
    static constexpr std::string_view SPLIT_RE = R"(,(?=(?:[^"]*"[^"]*")*(?![^"]*")))";
    static constexpr std::string_view TRIM_CHARS = "\"";

    /// A record for each further line whose first field is not empty. Values lose the quotes at their ends and all
    /// backslashes; column names stay as they are written.
    static std::vector<Record> Parse(std::string_view csvText);
};
