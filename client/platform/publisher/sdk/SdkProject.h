#pragma once

#include <string>
#include <string_view>
#include <vector>

// What a native layer may ask of the program that it runs in. The local one needs none of it.

struct LogFilter {
    enum class LogType { Verbose, Debug, Info, Warning, Error, None };

    LogType coreLog = LogType::Verbose, serviceLog = LogType::Verbose;
};

/// Where a desktop's native layer looks for its libraries.
struct OrlixPluginDirectory {
    static std::vector<std::string> OrlixServiceSearchPath();
    static std::vector<std::string> OrlixPluginsSearchPath();
};

/// Tells installations apart by where they lie.
struct OrlixEngineProjectID {
    static std::string GenerateGUIDFromString(std::string_view text);
    static std::string GetProjectID();
    static std::string GetProjectIDWithPlatform();
};
