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
    for (const char32_t code : ToCodePoints(ToLower(Trim(written)))) {
        if (code > 255) return "";
        if (IsLetter(code) || IsDigit(code) || IsWhiteSpace(code) || code == '_' || code == '-')
            AppendCodePoint(name, code);
    }
    return name;
}

bool IsPlainLetter(char letter) { return letter > ' ' && letter < 127; }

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
    for (size_t start = 0; start <= line.text.size();) {
        const size_t end = std::min(line.text.find('\t', start), line.text.size());
        const std::string_view cell(line.text.data() + start, end - start);
        const bool isTrimmed = cell.empty() || (IsPlainLetter(cell.front()) && IsPlainLetter(cell.back()));
        cells.push_back(isTrimmed ? cell : Trim(cell));
        start = end + 1;
    }
}
