/*
 * Enables the log, sets its filter and puts a Forward around the current handler.
 */
#include "client/reserve/util/EngineLogRestore.h"

void EngineLogRestore::Forward::Write(LogType type, std::string_view text) {
    if (_inner) _inner->Write(type, text);
}

void EngineLogRestore::ForceConsoleAlive() {
    Log::SetEnabled(true);
    Log::SetFilter(LogType::Log);
    const std::shared_ptr<LogHandler> handler = Log::Handler();
    // Wrapped only if it isn't already, so repeated calls don't stack.
    if (!std::dynamic_pointer_cast<Forward>(handler)) Log::SetHandler(std::make_shared<Forward>(handler));
    Log::Info("[LoggerGuard] armed");
}
