#pragma once

#include <forward_list>
#include <functional>
#include <span>
#include <stdexcept>

#include "client/data/tables/Column.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/StableSort.h"

class SubTable;
class Table;

/// `TABLE(SubTable_Mail);` in its source registers a table class, which then reads the text "Mail". What differs from
/// that follows as the members of TableOptions: `TABLE(SubTable_Config, .files = {"GameConfig"});`
#define TABLE(Class, ...) static const TableClass kTableClass##Class(std::type_identity<Class>{}, #Class, {__VA_ARGS__})

/// Says which table, line and column could not be loaded.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Where the texts of the tables come from.
class iTableLoader {
public:
    virtual ~iTableLoader() = default;
    /// False when there is no such text.
    virtual bool Load(std::string_view fileName, std::string& text) = 0;
    /// Hears of what the game passes over in silence, but a designer would want to know: a missing file or column, a
    /// cell that took its default.
    virtual void Remark(const std::string& /*what*/) {}
};

/// What happens to a row whose key is there already. Rows that shall share a key are a GroupedTable.
enum class Repeated {
    Error,
    FirstWins,
    Merge,  // the first one takes it in: `void Merge(Row later)`
};

struct TableOptions {
    std::vector<std::string_view> files;  // in reading order
    bool hasNoFile = false;
    Repeated repeated = Repeated::Error;
    std::vector<Column> columns;
};

/// What TABLE registers.
class TableClass {
public:
    template <class T>
    TableClass(std::type_identity<T>, std::string_view className, TableOptions tableOptions)
        : name(className),
          options(std::move(tableOptions)),
          row(RecordOf<typename T::Row>),
          _make([]() -> SubTable* { return new T; }) {
        registered<T> = this;
        Register();
    }

    template <class T> static const TableClass& Of() { return *registered<T>; }
    /// In the order of loading and linking: by name, whatever its case.
    static std::span<const TableClass* const> All();

    /// An empty table of this class.
    std::unique_ptr<SubTable> Make() const;

    std::string_view name;
    TableOptions options;
    const Record& (*row)();
    size_t index = 0;  // from 0 to the number of classes, in no order

private:
    template <class T> static inline constinit const TableClass* registered = nullptr;
    void Register();

    SubTable* (*_make)();
};

/// A row that knows its container once the tables are linked. A row may have, without overriding anything:
/// `void OnRead()` when its cells are read, `void Contract(const Table&)` when all tables are, `void Check() const`.
struct SubTableItem {
    const Table* table = nullptr;
};

/// One table. It keeps its texts, since its rows' string_views point into them.
class SubTable {
public:
    struct File {
        std::string_view name;
        std::string text;
    };

    SubTable() = default;
    SubTable(const SubTable&) = delete;
    virtual ~SubTable() = default;

    /// Reads its files anew; those that the loader lacks are passed over. Throws TableError.
    void Load(iTableLoader& loader) { LoadFiles(loader, _class->options.files); }
    /// These in place of its own. The names must outlive the table.
    void LoadFiles(iTableLoader& loader, std::span<const std::string_view> names);
    /// Runs when all tables are loaded, though others may not be linked yet. An override calls this first.
    virtual void Contract(Table& container) { table = &container; }
    /// Logs what is wrong with its rows.
    virtual void Check() const {}

    const TableClass& Class() const { return *_class; }
    const std::vector<File>& Files() const { return _files; }

    const Table* table = nullptr;

protected:
    /// For indexes over its own rows.
    virtual void OnLoaded() {}

private:
    friend class TableClass;

    virtual void ClearAndReserve(size_t rows) = 0;
    virtual void* AddRow() = 0;
    /// Null when the row that was added last is settled, else its key, which is not allowed again.
    virtual const void* FileLastRow(Repeated repeated) = 0;

    const TableClass* _class = nullptr;
    std::vector<File> _files;
    std::forward_list<std::string> _keptTexts;
};

namespace detail {

template <class Member> struct MemberOf;
template <class Class, class Value> struct MemberOf<Value Class::*> {
    using Row = Class;
    using Key = Value;
};

}  // namespace detail

/// The rows of a table in the order of its files. They never move, so plain pointers link them.
template <class RowType> class RowTable : public SubTable {
public:
    using Row = RowType;

    auto begin() const { return _rows.cbegin(); }
    auto end() const { return _rows.cend(); }
    size_t size() const { return _rows.size(); }
    bool empty() const { return _rows.empty(); }
    std::span<const Row> Rows() const { return _rows; }

    /// The first row that passes this test, or null.
    const Row* FindIf(auto passes) const {
        for (const Row& row : _rows) {
            if (passes(row)) return &row;
        }
        return nullptr;
    }
    /// The first row with this value in this field, or null: `Find(&Row::itemId, 10001)`.
    template <class Value, class Class>
    const Row* Find(Value Class::* field, const std::type_identity_t<Value>& value) const {
        return FindIf([&](const Row& row) { return row.*field == value; });
    }
    /// All of them, in their order.
    template <class Value, class Class>
    std::vector<const Row*> FindAll(Value Class::* field, const std::type_identity_t<Value>& value) const {
        std::vector<const Row*> found;
        for (const Row& row : _rows) {
            if (row.*field == value) found.push_back(&row);
        }
        return found;
    }

    /// All of them by a rising key, which is a field or what a function makes of a row.
    std::vector<const Row*> SortedBy(auto keyOf) const {
        std::vector<const Row*> sorted;
        for (const Row& row : _rows) sorted.push_back(&row);
        StableSort(sorted, [&](const Row* row) { return std::invoke(keyOf, *row); });
        return sorted;
    }

    void Contract(Table& container) override {
        SubTable::Contract(container);
        for (Row& row : _rows) {
            if constexpr (std::is_base_of_v<SubTableItem, Row>) row.table = &container;
            if constexpr (requires { row.Contract(container); }) row.Contract(container);
        }
    }

    void Check() const override {
        if constexpr (requires(const Row& row) { row.Check(); }) {
            for (const Row& row : _rows) row.Check();
        }
    }

protected:
    std::vector<Row> _rows;

    void ClearAndReserve(size_t rows) override {
        _rows.clear();
        _rows.reserve(rows);
    }
    /// Tells each row its position, from 0.
    void NumberRows(auto field) {
        int32_t position = 0;
        for (Row& row : _rows) row.*field = position++;
    }

private:
    void* AddRow() override { return &_rows.emplace_back(); }
};

/// One row for each key: `KeyedTable<&SubTableItem_Mail::id>`. Name the row too where it has inherited its key.
template <auto kKey, class Row = typename detail::MemberOf<decltype(kKey)>::Row>
class KeyedTable : public RowTable<Row> {
public:
    using Key = typename detail::MemberOf<decltype(kKey)>::Key;

    /// Null when there is none.
    const Row* Get_Item(Key key) const { return _byKey.ValueOr(key); }
    bool ContainsKey(Key key) const { return _byKey.Contains(key); }

protected:
    void ClearAndReserve(size_t rows) override {
        _byKey.clear();
        RowTable<Row>::ClearAndReserve(rows);
    }

    const void* FileLastRow(Repeated repeated) override {
        Row& row = this->_rows.back();
        if (_byKey.Add(row.*kKey, &row)) return nullptr;
        if (repeated == Repeated::Error) return &(row.*kKey);
        if (repeated == Repeated::Merge) {
            if constexpr (requires { row.Merge(std::move(row)); })
                _byKey.At(row.*kKey)->Merge(std::move(row));
            else
                throw std::logic_error("rows that shall merge need a function Merge");
        }
        this->_rows.pop_back();
        return nullptr;
    }

private:
    OrderedMap<Key, Row*> _byKey;
};

/// Any number of rows for each key.
template <auto kKey, class Row = typename detail::MemberOf<decltype(kKey)>::Row>
class GroupedTable : public RowTable<Row> {
public:
    using Key = typename detail::MemberOf<decltype(kKey)>::Key;
    using Group = std::vector<const Row*>;

    /// In the order of the files; empty when there is none.
    std::span<const Row* const> Get_Item(Key key) const {
        const Group* group = _groups.Find(key);
        return group ? std::span(*group) : std::span<const Row* const>();
    }
    bool ContainsKey(Key key) const { return _groups.Contains(key); }
    const OrderedMap<Key, Group>& Groups() const { return _groups; }

private:
    void ClearAndReserve(size_t rows) override {
        _groups.clear();
        RowTable<Row>::ClearAndReserve(rows);
    }

    const void* FileLastRow(Repeated) override {
        const Row& row = this->_rows.back();
        _groups[row.*kKey].push_back(&row);
        return nullptr;
    }

    OrderedMap<Key, Group> _groups;
};
