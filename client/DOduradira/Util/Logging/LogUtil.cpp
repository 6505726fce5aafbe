/*
 * Filters log messages through one switch and passes them to the engine's log. The Log methods ask
 * LogEnable first, while Emit writes without asking. The switches are kept per world.
 */
#include "client/DOduradira/Util/Logging/LogUtil.h"

#include "client/DOduradira/JKernel.h"
#include "engine/device/Application.h"
#include "engine/objects/PerWorld.h"

namespace {

struct Switches {
    bool isForced = false, wasFoundEnabled = false;
};
PerWorld<Switches> switches;

}  // namespace

bool LogUtil::LogEnable() {
    if (switches->isForced || switches->wasFoundEnabled) return true;
    // Only a true answer is kept. While it is false, each call asks again, so debug mode turned on
    // later takes effect at once.
    return switches->wasFoundEnabled = JKernel::DebugMode() || Application::Info().isDevelopmentBuild;
}

// Force(false) ends only the forcing: logging goes on if it was also found enabled.
void LogUtil::Force(bool on) { switches->isForced = on; }
void LogUtil::ResetCachedEnable() { switches->wasFoundEnabled = false; }

void LogUtil::Emit(std::string_view message, LogType type) {
    // An exception goes out as an error here, so LogException writes its second entry directly.
    if (type == LogType::Error || type == LogType::Exception) return ::Log::Error(message);
    type == LogType::Warning ? ::Log::Warning(message) : ::Log::Info(message);
}

void LogUtil::LogWarning(std::string_view message) {
    if (LogEnable()) Emit(message, LogType::Warning);
}

void LogUtil::LogError(std::string_view message) {
    if (LogEnable()) Emit(message, LogType::Error);
}

void LogUtil::LogException(const std::exception& error) {
    if (!LogEnable()) return;
    Emit(Format("Exception: {0}", {error.what()}), LogType::Exception);
    ::Log::Write(LogType::Exception, error.what());
}
