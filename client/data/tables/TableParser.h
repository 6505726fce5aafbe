#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/OrderedMap.h"

/// Splits a table's text: a header of column names, then a row on each line, with tabs between the cells.
/// All views point into the text.
class TableParser {
public:
    struct Line {
        std::string_view text;
        int32_t number;  // the header is 1
    };

    explicit TableParser(std::string_view text);

    /// Which cell of a line has this column. Case, punctuation and a "(remark)" in the header don't count; of two
    /// with one name the first is meant, and one with a letter beyond Latin-1 is a designer's note that no name finds.
    std::optional<size_t> FindColumn(std::string_view name) const;
    size_t HeaderWidth() const { return _headerWidth; }

    /// Without the empty lines.
    const std::vector<Line>& Rows() const { return _rows; }
    /// Its cells, without white space at their ends.
    static void Split(const Line& line, std::vector<std::string_view>& cells);

private:
    OrderedMap<std::string, size_t> _columns;
    size_t _headerWidth = 0;
    std::vector<Line> _rows;
};
