/*
 * Keeps the sorted list of table classes and loads texts into a table's rows. Each TableClass
 * enters the list when it is constructed; Make ties a new table to its class, which LoadFiles
 * relies on. LoadFiles gets all texts first, makes room for all rows, then reads and files them
 * one by one and ends with OnLoaded.
 */
#include "client/data/tables/SubTable.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/data/tables/RowReader.h"
#include "engine/values/Unicode.h"

namespace {

// A static inside a function exists from its first use, whichever source registers first.
std::vector<const TableClass*>& TheClasses() {
    static std::vector<const TableClass*> classes;
    return classes;
}

}  // namespace

void TableClass::Register() {
    // "SubTable_Mail" reads "Mail". A name without '_' is taken whole, since npos + 1 is 0.
    if (options.files.empty() && !options.hasNoFile) options.files = {name.substr(name.find('_') + 1)};
    std::vector<const TableClass*>& classes = TheClasses();
    index = classes.size();
    const auto isBefore = [](std::string_view a, std::string_view b) { return CompareIgnoringCase(a, b) < 0; };
    classes.insert(std::ranges::upper_bound(classes, name, isBefore, &TableClass::name), this);
}

std::span<const TableClass* const> TableClass::All() { return TheClasses(); }

std::unique_ptr<SubTable> TableClass::Make() const {
    std::unique_ptr<SubTable> table(_make());
    table->_class = this;
    return table;
}

void SubTable::LoadFiles(iTableLoader& loader, std::span<const std::string_view> names) {
    _files.clear();
    _keptTexts.clear();
    for (const std::string_view name : names) {
        if (loader.Load(name, _files.emplace_back(File{name}).text)) continue;
        _files.pop_back();
        loader.Remark(fmt::format("{} ({}): there is no such text", _class->name, name));
    }

    // Made only when _files has stopped growing, as moving a short string would move its
    // characters.
    std::vector<TableParser> parsers;
    size_t rows = 0;
    for (const File& file : _files) rows += parsers.emplace_back(file.text).Rows().size();
    // With room for all rows reserved, adding them never moves one that an index already points
    // to.
    ClearAndReserve(rows);

    const Record& record = _class->row();
    for (size_t i = 0; i < _files.size(); ++i) {
        RowReader reader(record, _class->options.columns,
                         {fmt::format("{} ({})", _class->name, _files[i].name), parsers[i], loader, _keptTexts});
        for (const TableParser::Line& line : parsers[i].Rows()) {
            void* row = AddRow();
            reader.Read(line, row);
            if (const void* key = FileLastRow(_class->options.repeated)) {
                reader.RefuseRepeatedKey(static_cast<const std::byte*>(key) - static_cast<std::byte*>(row));
            }
        }
    }
    OnLoaded();
}
