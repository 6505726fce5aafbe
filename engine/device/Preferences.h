#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// Small values by key that outlast the run. A key holds one kind of value: asked for another it gives the fallback.
/// Main thread only.
struct Preferences {
    static int32_t GetInt(std::string_view key, int32_t fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetString(std::string_view key, std::string_view fallback = {});
    static void SetInt(std::string_view key, int32_t value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);

    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll() { DeleteAllBut({}); }
    static void DeleteAllBut(std::span<const std::string_view> keys);

    /// Writes what has changed. A failure is logged and gives false; the values stay, and the next call tries again.
    static bool Save();
};
