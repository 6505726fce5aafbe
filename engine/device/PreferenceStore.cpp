#include "engine/device/PreferenceStore.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/base/Fields.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"

// A line is a kind, a key and a value, the last two behind their lengths so that they may hold any bytes:
//     i 6:volume 2:80

namespace {

constexpr std::string_view kFirstLine = "preferences 1\n", kLastLine = "end\n";
constexpr std::string_view kKinds = "ifs";  // in the order of Value

/// In a folder of its own, since the game may delete all files that lie directly in the data folder.
std::string FilePath() { return Application::DataFolder("preferences") + "/values"; }

bool Skip(std::string_view& text, std::string_view start) {
    if (!text.starts_with(start)) return false;
    text.remove_prefix(start.size());
    return true;
}

template <class Number> std::optional<Number> NumberOf(std::string_view text) {
    Number number{};
    return ParseValue(text, number) ? std::optional(number) : std::nullopt;
}

std::optional<std::string_view> TakePiece(std::string_view& text) {
    if (!Skip(text, " ")) return std::nullopt;
    const size_t colon = text.find(':');
    const auto length = NumberOf<size_t>(text.substr(0, colon));
    if (colon == std::string_view::npos || !length || *length >= text.size() - colon) return std::nullopt;
    const std::string_view piece = text.substr(colon + 1, *length);
    text.remove_prefix(colon + 1 + *length);
    return piece;
}

std::optional<PreferenceStore::Value> ValueOf(char kind, std::string_view text) {
    switch (kind) {
        case kKinds[0]: return NumberOf<int32_t>(text);
        case kKinds[1]: return NumberOf<float>(text);
        case kKinds[2]: return std::string(text);
        default: return std::nullopt;
    }
}

/// None when the file is damaged or can't be read. No file is no values.
std::optional<PreferenceStore::Values> ReadValues(const std::string& path) {
    try {
        const auto text = Files::Read(path);
        return text ? PreferenceStore::Parse(*text) : PreferenceStore::Values();
    } catch (const FileError&) {
        Log::Caught("Preferences", "Load");
        return std::nullopt;
    }
}

}  // namespace

PreferenceStore& PreferenceStore::Real() {
    static PreferenceStore& store = *new PreferenceStore;
    return store;
}

const PreferenceStore::Value* PreferenceStore::Find(std::string_view key) {
    const auto found = Loaded().find(key);
    return found == Loaded().end() ? nullptr : &found->second;
}

void PreferenceStore::Set(std::string_view key, Value value) {
    if (const Value* present = Find(key); present && *present == value) return;
    Loaded().insert_or_assign(std::string(key), std::move(value));
    _hasChanged = true;
}

void PreferenceStore::Delete(std::string_view key) { _hasChanged |= Loaded().erase(std::string(key)) > 0; }

void PreferenceStore::DeleteAllBut(std::span<const std::string_view> keys) {
    std::erase_if(Loaded(), [=](const auto& entry) { return std::ranges::count(keys, entry.first) == 0; });
    _hasChanged = true;
}

bool PreferenceStore::Save() {
    try {
        if (_hasChanged) Files::Write(FilePath(), Print(Loaded()));
        _hasChanged = false;
    } catch (const FileError&) {
        Log::Caught("Preferences", "Save");
    }
    return !_hasChanged;
}

std::string PreferenceStore::Print(const Values& values) {
    std::string text(kFirstLine);
    for (const auto& [key, value] : values) {
        const std::string printed = std::visit([](const auto& held) { return fmt::format("{}", held); }, value);
        text += fmt::format("{} {}:{} {}:{}\n", kKinds[value.index()], key.size(), key, printed.size(), printed);
    }
    return text.append(kLastLine);
}

std::optional<PreferenceStore::Values> PreferenceStore::Parse(std::string_view text) {
    if (!Skip(text, kFirstLine)) return std::nullopt;
    Values values;
    while (text != kLastLine) {
        if (text.empty()) return std::nullopt;
        const char kind = text.front();
        text.remove_prefix(1);
        const auto key = TakePiece(text), printed = TakePiece(text);
        auto value = key && printed ? ValueOf(kind, *printed) : std::nullopt;
        if (!value || !Skip(text, "\n")) return std::nullopt;
        values.insert_or_assign(std::string(*key), std::move(*value));
    }
    return values;
}

PreferenceStore::Values& PreferenceStore::Loaded() {
    if (!_values) _values = Load();
    return *_values;
}

PreferenceStore::Values PreferenceStore::Load() {
    if (Application::DataFolder().empty()) return {};
    try {
        const std::string path = FilePath();
        if (auto values = ReadValues(path)) return std::move(*values);
        Files::Move(path, path + ".damaged");  // or the next Save would write over what may yet be rescued
        Log::Warning("[Preferences] The file is damaged, so all values are back at their defaults");
    } catch (const FileError&) {
        Log::Caught("Preferences", "Load");
    }
    return {};
}
