#pragma once

#include <forward_list>
#include <span>

#include "client/data/tables/Column.h"
#include "client/data/tables/TableParser.h"

class iTableLoader;

/// Fills rows of one class from the lines of one text. Which cell goes into which field is worked out once.
class RowReader {
public:
    struct Source {
        std::string name;  // "SubTable_Config (GameConfig)"
        const TableParser& parser;
        iTableLoader& loader;
        std::forward_list<std::string>& keptTexts;  // for cells whose text is not as it stands in the file
    };

    RowReader(const Record& row, std::span<const Column> exceptions, Source source);

    /// Throws TableError.
    void Read(const TableParser::Line& line, void* row);
    /// Throws TableError for the line that was read last, whose key lies this far into its row.
    [[noreturn]] void RefuseRepeatedKey(ptrdiff_t keyOffset) const;

private:
    /// A list that a series of columns fills.
    struct Series {
        const Field* list = nullptr;
        size_t length = 0;
    };

    struct Binding {
        std::string column;
        size_t cell = 0;
        const Field* list = nullptr;  // then the value lies in its element of this index
        size_t index = 0;
        ptrdiff_t offset = 0;  // in the row, or in that element
        const Type* type = nullptr;
        CellReader reader;
    };

    void Bind(const Column& column);
    void Add(Binding binding, std::string column);
    void FillUpShortLine();
    void BreakLinesInCells();
    void ReadBinding(const Binding& binding, void* row);
    void RemarkOnCell(const Binding& binding) const;
    bool ReadCell(const Binding& binding, const Type& type, std::string_view cell, void* field);
    void ReadList(const Binding& binding, const Type& type, std::string_view cell, void* list);
    std::string_view Keep(std::string text);
    std::string Where(std::string_view column) const;

    const Record& _row;
    Source _source;
    std::vector<Series> _series;
    std::vector<Binding> _bindings;
    std::vector<std::string_view> _cells;
    int32_t _lineNumber = 1;
};
