/*
 * Works out once which cell goes into which field, then fills row after row by that plan. The
 * constructor turns the record's fields and the column exceptions into bindings, each with a cell
 * index, an offset and mostly a reader; a column that the header lacks gets a remark and no
 * binding. Read splits a line into _cells, gives the lists of the series their length and runs the
 * bindings in order. _cells and _lineNumber stay those of the last line read, and
 * RefuseRepeatedKey builds its message from them.
 */
#include "client/data/tables/RowReader.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/data/tables/SubTable.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/math/Color.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

namespace {

using Kind = Type::Kind;

/// "08-10" is 08, 09 and 10; "A,B" is A and B.
std::vector<std::string> MembersOfSeries(std::string_view series) {
    std::vector<std::string> members;
    const size_t dash = series.find('-');
    if (dash == std::string_view::npos) {
        for (const std::string_view name : Split(series, ",")) members.emplace_back(name);
    } else {
        // The position of the dash is the width of the first number, and the others are padded to
        // it: "08-10" has it at 2 and gives 08, 09, 10, while "8-10" gives 8, 9, 10.
        for (const int32_t number : ParseGroup(series)) members.push_back(fmt::format("{:0{}}", number, dash));
    }
    return members;
}

std::vector<std::string> NamesOfSeries(std::string_view pattern) {
    const size_t open = pattern.find('{'), close = pattern.find('}', open);
    std::vector<std::string> names = MembersOfSeries(pattern.substr(open + 1, close - open - 1));
    for (std::string& name : names) name.insert(0, pattern.substr(0, open)).append(pattern.substr(close + 1));
    return names;
}

const Field& FieldOf(const Record& record, std::string_view name) {
    const Field* field = record.Find(name);
    // A wrong field name is a slip in the code and not in a table, so it throws where a missing
    // column only gets a remark.
    if (!field) throw std::logic_error(fmt::format("{} has no described field {}", record.name, name));
    return *field;
}

std::string_view FirstStep(std::string_view path) { return path.substr(0, path.find('.')); }

using LeafReader = decltype(CellReader::read);

// Copies no characters: the row's view is good only as long as the text behind the cell.
bool ReadText(std::string_view cell, const Type&, void* field) {
    *static_cast<std::string_view*>(field) = cell;
    return true;
}

// One t in either case is enough, so "TRUE" and "true" are set, while "1" and an empty cell are
// not.
bool ReadFlag(std::string_view cell, const Type&, void* field) {
    *static_cast<bool*>(field) = cell.find_first_of("tT") != std::string_view::npos;
    return true;
}

template <class Number> bool ReadNumber(std::string_view cell, const Type&, void* field) {
    const std::optional<Number> number = ParseNumber<Number>(cell);
    if (number) *static_cast<Number*>(field) = *number;
    return number.has_value();
}

bool ReadMemberName(std::string_view cell, const Type& type, void* field) {
    if (!type.names) throw std::logic_error(type.Name() + " needs a NAMES line, or AsNumber");
    const EnumNames::Member* member = type.names().Find(cell);
    // An unknown name writes 0 over the field's default, whereas a number that can't be parsed
    // leaves its field alone.
    WriteInteger(type, field, member ? member->number : 0);
    return member != nullptr;
}

/// A time with a zone becomes the device's local time.
bool ReadDateTime(std::string_view cell, const Type&, void* field) {
    DateTime& time = *static_cast<DateTime*>(field);
    if (!DateTime::Parse(cell, time)) return false;
    if (time.Kind() == DateTimeKind::Utc) time = Clock::Zone().ToLocal(time);
    return true;
}

bool ReadColor(std::string_view cell, const Type&, void* field) {
    return Color::ParseHtml(cell, *static_cast<Color*>(field));
}

bool ReadValue(std::string_view cell, const Type& type, void* field) { return ParseValue(type, cell, field); }

LeafReader ReaderOfLeaf(const Type& type) {
    switch (type.kind) {
        case Kind::TextView: return ReadText;
        case Kind::Flag: return ReadFlag;
        case Kind::Enumeration: return ReadMemberName;
        default: break;
    }
    if (type.identity == kIdentity<int32_t>) return ReadNumber<int32_t>;
    if (type.identity == kIdentity<int64_t>) return ReadNumber<int64_t>;
    if (type.identity == kIdentity<float>) return ReadNumber<float>;
    if (type.identity == kIdentity<double>) return ReadNumber<double>;
    if (type.identity == kIdentity<DateTime>) return ReadDateTime;
    return type.identity == kIdentity<Color> ? ReadColor : ReadValue;
}

}  // namespace

RowReader::RowReader(const Record& row, std::span<const Column> exceptions, Source source)
    : _row(row), _source(std::move(source)) {
    for (const Field& field : row.fields) {
        // Only the first step counts: an exception for "avilityRate.hp" takes all of avilityRate
        // out of the default pass, so its other parts need columns of their own.
        const auto isExcepted = [&](const Column& column) { return FirstStep(column.field) == field.name; };
        if (std::ranges::none_of(exceptions, isExcepted)) Bind({field.name, field.name});
    }
    for (const Column& column : exceptions) Bind(column);
}

// Follows the path of fields, adding up offsets. For a plain column they count from the row, for a
// series from the list's element, which lies in memory of its own. With "rewards.itemId" the type
// starts as that of one reward and ends as that of itemId.
void RowReader::Bind(const Column& column) {
    const bool isSeries = column.name.find('{') != std::string_view::npos;
    const std::vector<std::string_view> steps = Split(column.field, ".");
    const Field& outer = FieldOf(_row, steps[0]);
    Binding binding{.offset = outer.offset, .type = outer.type, .reader = column.reader};
    if (isSeries) binding = {.list = &outer, .type = outer.type->element, .reader = column.reader};
    for (const std::string_view step : std::span(steps).subspan(1)) {
        const Field& inner = FieldOf(binding.type->record(), step);
        binding.offset += inner.offset;
        binding.type = inner.type;
    }
    // Such a reader writes through a cast pointer and can't notice a field of another type, so the
    // mismatch has to be caught here, before a row is touched.
    if (column.reader.result && column.reader.result != binding.type->identity) {
        throw std::logic_error(fmt::format("{}.{} is not what its reader gives", _row.name, column.field));
    }
    // A list or optional without a reader of its own keeps null here, which sends its cells to
    // ReadCell.
    if (!binding.reader.read && binding.type->IsLeaf()) binding.reader.read = ReaderOfLeaf(*binding.type);
    if (!isSeries) return Add(binding, std::string(column.name));

    std::vector<std::string> names = NamesOfSeries(column.name);
    // Names that the header lacks count too. If the second of three is absent, the list still gets
    // three elements, and the third column still fills the third.
    _series.push_back({&outer, names.size()});
    for (; binding.index < names.size(); ++binding.index) Add(binding, std::move(names[binding.index]));
}

void RowReader::Add(Binding binding, std::string column) {
    const std::optional<size_t> cell = _source.parser.FindColumn(column);
    // While the bindings are made, _lineNumber is still 1, so the remark points to the first line.
    if (!cell) return _source.loader.Remark(Where(column) + ": there is no such column");
    binding.cell = *cell;
    binding.column = std::move(column);
    _bindings.push_back(std::move(binding));
}

void RowReader::Read(const TableParser::Line& line, void* row) {
    _lineNumber = line.number;
    TableParser::Split(line, _cells);
    if (_cells.size() > _source.parser.HeaderWidth()) {
        Log::Warning(Where(std::to_string(_source.parser.HeaderWidth() + 1)) + ": more cells than the header has");
    }
    // Must precede the bindings, which ask for elements by index. Several series may fill one
    // list, and a list that is long enough already is not cut.
    for (const auto& [list, length] : _series) {
        if (list->type->count(list->In(row)) < length) list->type->resize(list->In(row), length);
    }
    // Bindings index _cells without a check, so a short line needs its missing cells first.
    if (_cells.size() < _source.parser.HeaderWidth()) FillUpShortLine();
    if (line.text.find('\\') != std::string_view::npos) BreakLinesInCells();
    for (const Binding& binding : _bindings) {
        try {
            ReadBinding(binding, row);
        } catch (const std::exception& error) {
            // Whatever a reader throws, a logic_error too, leaves here as a TableError with its
            // place in front.
            throw TableError(fmt::format("{}: {}", Where(binding.column), error.what()));
        }
    }
    if (_row.afterRead) _row.afterRead(row);
}

// Missing cells become empty ones. Numbers may be left off the end in silence; for other types it
// is worth a warning.
void RowReader::FillUpShortLine() {
    for (const Binding& binding : _bindings) {
        const bool isNumber = binding.type->kind == Kind::Signed || binding.type->kind == Kind::Real;
        if (binding.cell >= _cells.size() && !isNumber)
            Log::Warning(Where(binding.column) + ": the line ends before it");
    }
    _cells.resize(_source.parser.HeaderWidth());
}

void RowReader::BreakLinesInCells() {
    for (std::string_view& cell : _cells) {
        // The changed text stands nowhere in the file, so it is kept and the cell becomes a view
        // of the copy.
        if (cell.find("\\n") != std::string_view::npos) cell = Trim(Keep(ReplaceAll(cell, "\\n", "\n")));
    }
}

inline void RowReader::ReadBinding(const Binding& binding, void* row) {
    const std::string_view cell = _cells[binding.cell];
    // Looked up anew for each row, because each has its own list.
    void* holder = binding.list ? binding.list->type->at(binding.list->In(row), binding.index) : row;
    void* field = static_cast<std::byte*>(holder) + binding.offset;
    if (binding.reader.read == ReadText) {  // most cells are, and the call would cost more than the work
        *static_cast<std::string_view*>(field) = cell;
        return;
    }
    const bool isRead = binding.reader.read ? binding.reader.read(cell, *binding.type, field)
                                            : ReadCell(binding, *binding.type, cell, field);
    // An empty cell is a normal way to leave a value out, so it gets no remark even if the reader
    // refused it.
    if (!isRead && !cell.empty()) RemarkOnCell(binding);
}

void RowReader::RemarkOnCell(const Binding& binding) const {
    _source.loader.Remark(
        fmt::format("{}: \"{}\" is no {}", Where(binding.column), _cells[binding.cell], binding.type->Name()));
}

bool RowReader::ReadCell(const Binding& binding, const Type& type, std::string_view cell, void* field) {
    if (type.IsLeaf()) return ReaderOfLeaf(type)(cell, type, field);
    if (type.kind != Kind::List && type.kind != Kind::Optional) throw std::logic_error(type.Name() + " needs a reader");
    // Leaves a list or optional as it was, so an optional stays without a value instead of holding
    // a default one.
    if (cell.empty()) return true;
    if (type.kind == Kind::List) {
        ReadList(binding, type, cell, field);
        return true;
    }
    // The value must exist before it can be read into. It stays even if the cell then proves
    // unreadable.
    type.resize(field, 1);
    return ReadCell(binding, *type.element, cell, type.at(field, 0));
}

/// Between commas; spaces don't count. Members of an enumeration may be numbers here.
void RowReader::ReadList(const Binding& binding, const Type& type, std::string_view cell, void* list) {
    // The copy is kept because elements that are text views go on pointing into it.
    if (cell.find(' ') != std::string_view::npos) cell = Keep(ReplaceAll(cell, " ", ""));
    const Type& element = *type.element;
    const LeafReader read = element.kind == Kind::Enumeration ? ReadValue : ReaderOfLeaf(element);
    for (const std::string_view part : Split(cell, ",")) {
        const size_t count = type.count(list);
        // Each part is read straight into a new last element, which is dropped again on failure:
        // "1,x,3" gives 1 and 3, and a warning for x.
        type.resize(list, count + 1);
        if (read(part, element, type.at(list, count))) continue;
        type.resize(list, count);
        Log::Warning(fmt::format("{}: \"{}\" is no {}", Where(binding.column), part, element.Name()));
    }
}

void RowReader::RefuseRepeatedKey(ptrdiff_t keyOffset) const {
    for (const Binding& binding : _bindings) {
        // Offsets of series count from a list's element and could equal the key's by chance.
        if (binding.list || binding.offset != keyOffset) continue;
        throw TableError(fmt::format("{}: \"{}\" is there already", Where(binding.column), _cells[binding.cell]));
    }
    // Rows whose key no column fills share its default, so the second one already counts as a
    // repeat.
    throw TableError(Where("of the key") + ": it is missing");
}

// A forward_list never moves its elements, so earlier views hold as more texts come, even those of
// short strings that store their characters inside themselves.
std::string_view RowReader::Keep(std::string text) { return _source.keptTexts.emplace_front(std::move(text)); }

std::string RowReader::Where(std::string_view column) const {
    return fmt::format("{}, line {}, column {}", _source.name, _lineNumber, column);
}
