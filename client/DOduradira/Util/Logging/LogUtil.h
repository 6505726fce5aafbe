#pragma once

#include <exception>

#include "engine/base/Log.h"
#include "engine/values/Format.h"

/// Writes to the log only in debug mode, in a development build, or when forced. Main thread only.
struct LogUtil {
    /// Once found true it stays so, until ResetCachedEnable.
    static bool LogEnable();
    static void Force(bool on);
    static void ResetCachedEnable();

    /// Whether enabled or not: as an error, a warning, or else as information.
    static void Emit(std::string_view message, LogType type);

    /// A text, a number or a flag.
    static void Log(const auto& value) { LogFormat("{0}", value); }
    template <class... Args> static void LogFormat(std::string_view format, const Args&... arguments) {
        if (LogEnable()) Emit(Format(format, {arguments...}), LogType::Log);
    }
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);
    /// As an error, and again as an exception.
    static void LogException(const std::exception& error);
};
