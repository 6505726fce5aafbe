#pragma once

#include <map>
#include <optional>

#include "engine/formats/Json.h"
#include "localserver/realm/Database.h"

/// The records of one kind, each a row of the database. Within a Change of the realm. Who only reads uses Look and the
/// walk; Find is for who may change the record, which has its price: it is copied, and compared before it is written.
/// The walk is in the order of the keys, so that neither a refused change nor a restart alters it.
template <class Key, class Record> class Shelf {
public:
    explicit Shelf(std::string kind) : _kind(std::move(kind)) {}

    /// Null when there is none.
    const Record* Look(const Key& key) const {
        const auto found = _records.find(key);
        return found != _records.end() ? &found->second : nullptr;
    }
    Record* Find(const Key& key) {
        Record* record = Refresh(key);
        if (record) _before.try_emplace(key, *record);
        return record;
    }
    /// Found or made.
    Record& Make(const Key& key) {
        if (Record* record = Find(key)) return *record;
        _before.try_emplace(key, std::nullopt);
        return _records[key];
    }
    /// Not during a walk.
    void Remove(const Key& key) {
        if (Find(key)) _records.erase(key);
    }
    /// To bring it up to date, before it is found for the first time: that alone is neither written nor undone.
    Record* Refresh(const Key& key) { return const_cast<Record*>(Look(key)); }

    size_t size() const { return _records.size(); }
    auto begin() const { return _records.begin(); }
    auto end() const { return _records.end(); }

    // For the realm

    bool Read(const Database::Row& row) {
        Key key{};
        return row.kind == _kind && ParseValue(row.key, key) && FromJson(row.text, _records[key]);
    }
    /// Adds those that differ from what they were.
    void ListChanged(std::vector<Database::Row>& rows) const {
        for (const auto& [key, before] : _before) {
            const Record* now = Look(key);
            std::string text = now ? ToJson(*now) : "";
            if (!before || ToJson(*before) != text) rows.push_back({_kind, PrintValue(key), std::move(text)});
        }
    }
    void Keep() { _before.clear(); }
    void Undo() {
        for (auto& [key, before] : _before) {
            if (before) {
                _records[key] = std::move(*before);
            } else {
                _records.erase(key);
            }
        }
        _before.clear();
    }

private:
    const std::string _kind;
    std::map<Key, Record> _records;
    std::map<Key, std::optional<Record>> _before;  // none: there was no such record
};
