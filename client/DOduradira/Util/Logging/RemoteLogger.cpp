/*
 * Collects log entries in a bounded queue and uploads them as JSON once an error has come in.
 * OnLog fills the queue and sets the trigger; OnFrame sends when the trigger, the cooldown and the
 * session's limit allow it. The queue and the trigger are shared under _queueLock.
 */
#include "client/DOduradira/Util/Logging/RemoteLogger.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/core.h>

#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/formats/Json.h"
#include "engine/values/Format.h"

COMPONENT(RemoteLogger);

namespace {

/// Without the files' folders, which may hold the player's name.
std::string StackTrace() {
    // Calls beyond these 32 are left out of the trace.
    void* calls[32];
    std::string trace;
    for (const void* call : std::span(calls, backtrace(calls, std::size(calls)))) {
        Dl_info place;
        if (!dladdr(call, &place)) continue;
        const std::string_view file = place.dli_fname;
        // Relative to where the library was loaded, so the same place reads the same in each run.
        const auto offset = static_cast<const char*>(call) - static_cast<const char*>(place.dli_fbase);
        // Without a slash rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
        trace += fmt::format("{}+{:#x}\n", file.substr(file.rfind('/') + 1), offset);
    }
    return trace;
}

}  // namespace

void RemoteLogger::OnLog(LogType type, std::string_view text) {
    if (type == LogType::Warning) return;
    const bool isError = type == LogType::Error || type == LogType::Exception;
    const std::lock_guard lock(_queueLock);
    // An error text seen before is neither queued nor triggers a send, so an error in every frame
    // can't use up the requests.
    if (isError && !_seenErrors.Add(text)) return;
    _logQueue.push_back({.type = std::string(Log::NameOf(type)),
                         .message = std::string(text),
                         .stackTrace = isError ? StackTrace() : "",
                         .timestamp = Format("{0:yyyy-MM-dd HH:mm:ss}", {Clock::UtcNow()})});
    // The oldest entry makes room for the new one.
    if (std::ssize(_logQueue) > maxLogBuffer) _logQueue.pop_front();
    // Other entries wait in the queue and go out with the next error, as its context.
    _triggerSend |= isError;
}

void RemoteLogger::OnFrame() {
    if (_totalRequestsSent >= maxRequestsPerSession || Time::Unscaled() - _lastSendTime < sendCooldown) return;
    std::unique_lock lock(_queueLock);
    if (!_triggerSend) return;
    // SendBufferedLogs takes this lock itself, so it must be free by then.
    lock.unlock();
    SendBufferedLogs();
}

void RemoteLogger::SendBufferedLogs() {
    std::unique_lock lock(_queueLock);
    // The whole queue is taken in one step under the lock, so that building the JSON and sending
    // don't hold up OnLog.
    const std::deque<LogData> logs = std::exchange(_logQueue, {});
    _triggerSend = false;
    lock.unlock();
    // Returns before the counting, so an empty queue costs neither a request nor a cooldown.
    if (logs.empty()) return;

    _lastSendTime = Time::Unscaled();
    ++_totalRequestsSent;
    Upload(ToJson(LogPayload{Device::Facts().model, {logs.begin(), logs.end()}}));
}

void RemoteLogger::Upload(std::string payload) {
    if (JGameServer::IsNull()) return;
    JGameServer::Instance()->SendAtOnce<PacketEnum::Log>({.log = std::move(payload)});
}
