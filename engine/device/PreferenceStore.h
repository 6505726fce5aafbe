#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

/// What is behind Preferences: the values, and their file below the data folder, which is read at the first use.
class PreferenceStore {
public:
    using Value = std::variant<int32_t, float, std::string>;
    using Values = std::map<std::string, Value, std::less<>>;

    static PreferenceStore& Real();

    /// Null when there is none.
    const Value* Find(std::string_view key);
    void Set(std::string_view key, Value value);
    void Delete(std::string_view key);
    void DeleteAllBut(std::span<const std::string_view> keys);
    bool Save();

    /// The file's form. Parse gives none for a text that Print can't have written, such as one that is cut short.
    static std::string Print(const Values& values);
    static std::optional<Values> Parse(std::string_view text);

private:
    Values& Loaded();
    Values Load();

    std::optional<Values> _values;
    bool _hasChanged = false;
};
