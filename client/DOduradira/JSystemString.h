#pragma once

#include <string>
#include <string_view>

/// The few texts that are built in for the time before any table is loaded.
struct JSystemString {
    static std::string Get_String(std::string_view stringId);
};
