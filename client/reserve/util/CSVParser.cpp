#include "client/reserve/util/CSVParser.h"

#include <algorithm>

#include "engine/values/Strings.h"

namespace {

/// At each comma that an even number of quotes follows.
std::vector<std::string_view> FieldsOf(std::string_view line) {
    std::vector<std::string_view> fields;
    auto quotesAhead = std::ranges::count(line, '"');
    size_t start = 0;
    for (size_t i = 0; i < line.size(); ++i) {
        quotesAhead -= line[i] == '"';
        if (line[i] != ',' || quotesAhead % 2 != 0) continue;
        fields.push_back(line.substr(start, i - start));
        start = i + 1;
    }
    fields.push_back(line.substr(start));
    return fields;
}

}  // namespace

std::vector<CSVParser::Record> CSVParser::Parse(std::string_view csvText) {
    // A line end of two characters leaves an empty line between them, which is skipped like any other.
    const std::vector<std::string_view> lines = SplitAtAny(csvText, "\r\n");
    std::vector<Record> records;
    if (lines.size() < 2) return records;
    const std::vector<std::string_view> columns = FieldsOf(lines.front());
    for (size_t line = 1; line < lines.size(); ++line) {
        const std::vector<std::string_view> fields = FieldsOf(lines[line]);
        if (fields.front().empty()) continue;
        Record& record = records.emplace_back();
        for (size_t i = 0; i < std::min(columns.size(), fields.size()); ++i)
            record[columns[i]] = ReplaceAll(Trim(fields[i], TRIM_CHARS), "\\", "");
    }
    return records;
}
