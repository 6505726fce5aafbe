#pragma once

#include <cstdint>
#include <string_view>

/// The questions that the tables ask when they are validated. The client lets everything pass.
struct Check {
    static bool Check_ParamCount_for_StringFormat(std::string_view /*format*/, int32_t /*count*/) { return true; }
    static void ValidKey(const auto& key, const auto& map) { static_cast<void>(map.Contains(key)); }
};
