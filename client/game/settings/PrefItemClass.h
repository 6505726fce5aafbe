#pragma once

#include <string>

#include "engine/base/Log.h"
#include "engine/device/Preferences.h"
#include "engine/formats/Json.h"

/// A record that is stored as JSON. It is read at its first use, and written then if the store lacks it. From there on
/// it is held, always at the same address, and outlasts an erased store.
template <class Record> class PrefItemClass {
public:
    explicit PrefItemClass(std::string key, Record defaultValue = {})
        : Key(std::move(key)), _default(std::move(defaultValue)) {}

    /// Who changes it calls Save.
    Record& Value() {
        if (!_held) Load();
        return *_held;
    }

    void SetValue(Record value) {
        _held = std::move(value);
        Save();
    }

    /// Keeps what it holds when the stored text is missing, empty or damaged.
    void Reload() {
        Record& held = Value();
        Record stored;
        const ReadResult read = FromJson(Preferences::GetString(Key), stored);
        if (!read) Log::Warning("[PrefItemClass] " + Key + ": " + read.error);
        if (read && !read.isEmpty) held = std::move(stored);
    }

    /// Writes the whole store to the disk.
    void Save() {
        Preferences::SetString(Key, ToJson(Value()));
        Preferences::Save();
    }

    /// As at the program's start: the next use is the first.
    void Unload() { _held.reset(); }

    const std::string Key;

private:
    void Load() {
        _held = _default;
        Preferences::HasKey(Key) ? Reload() : Save();
    }

    const Record _default;
    std::optional<Record> _held;
};
