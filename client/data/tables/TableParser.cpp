/*
 * Turns tab-separated text into a column index and a list of lines without copying the cells. The
 * constructor reads the header and finds the lines; cells are cut later, when Split is called for
 * a line. Header names and requested names pass through the same ColumnName, which is what lets
 * them match. The text must outlive the parser's lines and cells.
 */
#include "client/data/tables/TableParser.h"

#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

namespace {

/// Takes the text up to the separator, and the separator, from its start.
std::string_view TakeUntil(std::string_view& text, char separator) {
    const std::string_view taken = text.substr(0, text.find(separator));
    // Without a separator the whole text is taken, and the minimum keeps the cut inside it: "ab"
    // has size 2, so 2 is removed, not 3.
    text.remove_prefix(std::min(taken.size() + 1, text.size()));
    return taken;
}

std::string ColumnName(std::string_view written) {
    std::string name;
    if (std::ranges::all_of(written, [](char c) { return IsAsciiLetter(c) || IsAsciiDigit(c) || c == '_'; })) {
        // Setting bit 32 lowers an ASCII letter, but would turn '_' into another character, hence
        // the test.
        for (const char letter : written) name += IsAsciiLetter(letter) ? char(letter | 32) : letter;
        return name;
    }
    for (const char32_t code : ToCodePoints(ToLower(Trim(written)))) {
        // One such character voids the whole name, and the constructor doesn't index empty names.
        if (code > 255) return "";
        if (IsLetter(code) || IsDigit(code) || IsWhiteSpace(code) || code == '_' || code == '-')
            AppendCodePoint(name, code);
    }
    return name;
}

// Neither white space nor part of a multi-byte character, so a cell with such ends needs no Trim.
bool IsPlainLetter(char letter) { return letter > ' ' && letter < 127; }

constexpr size_t kBlock = 64;

/// A bit for each of the first 64 bytes that is a tab. Cells are short, so this beats a search for each.
uint64_t TabsInBlock(std::string_view text) {
    // Only in this byte order does bit 0 stand for the first byte, as Split assumes when it counts
    // trailing zeros.
    static_assert(std::endian::native == std::endian::little);
    using Bytes = char __attribute__((ext_vector_type(kBlock)));
    using Flags = bool __attribute__((ext_vector_type(kBlock)));
    Bytes bytes = {};
    if (text.size() >= kBlock) {
        std::memcpy(&bytes, text.data(), kBlock);
    } else {
        // Copies only what is there; the zeros behind it can't be mistaken for tabs.
        std::memcpy(&bytes, text.data(), text.size());
    }
    const Flags isTab = __builtin_convertvector(bytes == '\t', Flags);
    return __builtin_bit_cast(uint64_t, isTab);
}

}  // namespace

TableParser::TableParser(std::string_view text) {
    // A byte order mark would otherwise count as part of the first column's name.
    text = WithoutByteOrderMark(text);
    for (const std::string_view cell : ::Split(TakeUntil(text, '\n'), "\t")) {
        const std::string name = ColumnName(cell.substr(0, cell.find('(')));
        if (!name.empty()) _columns.Add(name, _headerWidth);
        // Nameless columns count too, so positions match the cells: for Id, a nameless note and
        // Level, Level is at 2 and the width is 3.
        ++_headerWidth;
    }
    for (int32_t number = 2; !text.empty(); ++number) {
        const std::string_view line = TakeUntil(text, '\n');
        // Skipped lines still advance the number, so it stays the line's place in the text. A lone
        // "\r" is an empty line with a Windows ending.
        if (!line.empty() && line != "\r") _rows.push_back({line, number});
    }
}

std::optional<size_t> TableParser::FindColumn(std::string_view name) const {
    const size_t* position = _columns.Find(ColumnName(name));
    return position ? std::optional(*position) : std::nullopt;
}

void TableParser::Split(const Line& line, std::vector<std::string_view>& cells) {
    cells.clear();
    const char *start = line.text.data(), *const end = start + line.text.size();
    const auto endCellAt = [&](const char* last) {
        std::string_view& cell = cells.emplace_back(start, last);
        // Trim runs only if an end isn't plain, which also drops the "\r" after the last cell. The
        // first test keeps last[-1] off an empty cell.
        if (last != start && !(IsPlainLetter(*start) && IsPlainLetter(last[-1]))) cell = Trim(cell);
    };
    for (size_t at = 0; at < line.text.size(); at += kBlock) {
        // Each step clears the lowest set bit. For "12\tab" the bits are 4: the tab is at 2, the
        // cell is "12", and 4 & 3 ends the loop.
        for (uint64_t tabs = TabsInBlock(line.text.substr(at)); tabs != 0; tabs &= tabs - 1) {
            const char* tab = line.text.data() + at + std::countr_zero(tabs);
            endCellAt(tab);
            // Kept across blocks, so a cell longer than 64 bytes stays whole.
            start = tab + 1;
        }
    }
    // No tab follows the last cell, so a line with n tabs has n + 1 cells, empty ones included.
    endCellAt(end);
}
