#include "client/data/tables/TableParser.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

namespace {

/// Takes the text up to the separator, and the separator, from its start.
std::string_view TakeUntil(std::string_view& text, char separator) {
    const std::string_view taken = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(taken.size() + 1, text.size()));
    return taken;
}

std::string ColumnName(std::string_view written) {
    std::string name;
    if (std::ranges::all_of(written, [](char c) { return IsAsciiLetter(c) || IsAsciiDigit(c) || c == '_'; })) {
        for (const char letter : written) name += IsAsciiLetter(letter) ? static_cast<char>(letter | 32) : letter;
        return name;
    }
    for (const char32_t code : ToCodePoints(ToLower(Trim(written)))) {
        if (code > 255) return "";
        if (IsLetter(code) || IsDigit(code) || IsWhiteSpace(code) || code == '_' || code == '-')
            AppendCodePoint(name, code);
    }
    return name;
}

}  // namespace

TableParser::TableParser(std::string_view text) {
    text = WithoutByteOrderMark(text);
    for (const std::string_view cell : ::Split(TakeUntil(text, '\n'), "\t")) {
        const std::string name = ColumnName(cell.substr(0, cell.find('(')));
        if (!name.empty()) _columns.Add(name, _headerWidth);
        ++_headerWidth;
    }
    for (int32_t number = 2; !text.empty(); ++number) {
        const std::string_view line = TakeUntil(text, '\n');
        if (!line.empty() && line != "\r") _rows.push_back({line, number});
    }
}

std::optional<size_t> TableParser::FindColumn(std::string_view name) const {
    const size_t* position = _columns.Find(ColumnName(name));
    return position ? std::optional(*position) : std::nullopt;
}

void TableParser::Split(const Line& line, std::vector<std::string_view>& cells) {
    cells.clear();
    // Cells are short, so a plain walk is faster than a search for each tab.
    const char* start = line.text.data();
    for (const char& letter : line.text) {
        if (letter != '\t') continue;
        cells.push_back(Trim({start, &letter}));
        start = &letter + 1;
    }
    cells.push_back(Trim({start, line.text.data() + line.text.size()}));
}
