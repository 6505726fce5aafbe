/*
 * Compares the CSV parser with a slow one built on its own patterns: both must give the same
 * records.
 */
#include <cstdlib>

#include "client/reserve/util/CSVParser.h"
#include "engine/values/Regex.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "fuzz/Fuzz.h"

/// The slow way that the parser's patterns describe.
static std::vector<CSVParser::Record> ParseByPatterns(std::string_view text) {
    static const Regex kLineEnd(CSVParser::LINE_SPLIT_RE), kComma(CSVParser::SPLIT_RE);
    const auto lines = kLineEnd.Split(text);
    std::vector<CSVParser::Record> records;
    for (size_t line = 1; line < lines.size(); ++line) {
        const auto columns = kComma.Split(lines[0]), fields = kComma.Split(lines[line]);
        // A line whose first field is empty makes no record; one with fewer fields than columns
        // leaves out the last keys.
        if (fields[0].empty()) continue;
        CSVParser::Record& record = records.emplace_back();
        for (size_t i = 0; i < columns.size() && i < fields.size(); ++i)
            record[columns[i]] = ReplaceAll(Trim(fields[i], CSVParser::TRIM_CHARS), "\\", "");
    }
    return records;
}

FUZZ(Csv) {
    const auto records = CSVParser::Parse(input);
    // Longer input goes through Parse alone, as the patterns are slow.
    if (input.size() <= 256 && IsValidUtf8(input) && records != ParseByPatterns(input)) std::abort();
}
