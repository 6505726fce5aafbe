/*
 * Passes a message that the filter lets by to one handler and then to the listeners, all on the
 * thread that logs. Handler and listeners are looked up under the mutex but called without it, so
 * they may log or change the setup themselves. `beingTold` holds the calls under way, and
 * RemoveListener waits on it, so that no other thread is still inside a listener once it is
 * removed.
 */
#include "engine/base/Log.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <vector>

#include <fmt/core.h>

namespace {

class StandardError final : public LogHandler {
    void Write(LogType type, std::string_view text) override {
        const std::string line = fmt::format("{}: {}\n", Log::NameOf(type), text);
        std::fwrite(line.data(), 1, line.size(), stderr);
    }
};

struct State {
    std::atomic<bool> isEnabled = true;
    std::atomic<LogType> filter = LogType::Log;

    std::mutex mutex;  // guards all below, and is never held while a handler or listener runs
    std::shared_ptr<LogHandler> handler = std::make_shared<StandardError>();
    std::vector<LogListener*> listeners;
    std::vector<LogListener*> beingTold;  // once for each thread that is within one
    std::condition_variable oneWasTold;
};

/// Never destroyed, since destructors of statics may log.
State& TheLog() {
    static State& state = *new State;
    return state;
}

// Keeps a listener that logs from being told of its own message without end; such a message goes
// to the handler only.
thread_local LogListener* toldByThisThread = nullptr;

void Tell(LogListener& listener, LogType type, std::string_view text) {
    toldByThisThread = &listener;
    try {
        listener.OnLog(type, text);
    } catch (...) {
        // The mark is still set here, so the report does not go back to the listener that failed.
        Log::Caught("LogListener", "OnLog");
    }
    toldByThisThread = nullptr;
}

void TellListeners(LogType type, std::string_view text) {
    State& log = TheLog();
    std::unique_lock lock(log.mutex);
    for (LogListener* listener : std::vector(log.listeners)) {
        // The lock was let go during earlier calls, so this one may have been removed and
        // destroyed since. It enters `beingTold` before the next unlock, which leaves
        // RemoveListener no gap.
        if (std::ranges::count(log.listeners, listener) == 0) continue;
        log.beingTold.push_back(listener);
        lock.unlock();
        Tell(*listener, type, text);
        lock.lock();
        log.beingTold.erase(std::ranges::find(log.beingTold, listener));
        log.oneWasTold.notify_all();
    }
}

}  // namespace

void Log::Write(LogType type, std::string_view text) {
    // Exception has the highest number, so the comparison alone would drop it. With the filter at
    // Warning (2), Error (0) passes, Log (3) does not, and Exception (4) still does.
    if (!IsEnabled() || (type > Filter() && type != LogType::Exception)) return;
    if (const auto handler = Handler()) handler->Write(type, text);
    if (!toldByThisThread) TellListeners(type, text);
}

void Log::Caught(std::string_view owner, std::string_view operation) {
    std::string what = "an unknown error";
    try {
        // Throws the error being handled once more to learn its type. Outside a `catch` this ends
        // the program.
        throw;
    } catch (const std::exception& error) {
        what = error.what();
    } catch (...) {
    }
    Write(LogType::Exception, fmt::format("{}{}{}: {}", owner, operation.empty() ? "" : ".", operation, what));
}

void Log::SetEnabled(bool isEnabled) { TheLog().isEnabled = isEnabled; }
bool Log::IsEnabled() { return TheLog().isEnabled; }
void Log::SetFilter(LogType leastSevere) { TheLog().filter = leastSevere; }
LogType Log::Filter() { return TheLog().filter; }

void Log::SetHandler(std::shared_ptr<LogHandler> handler) {
    const std::lock_guard lock(TheLog().mutex);
    // The old handler moves into the parameter, which outlives the lock, so its destructor may log
    // without a deadlock.
    TheLog().handler.swap(handler);
}

std::shared_ptr<LogHandler> Log::Handler() {
    const std::lock_guard lock(TheLog().mutex);
    return TheLog().handler;
}

void Log::AddListener(LogListener& listener) {
    State& log = TheLog();
    const std::lock_guard lock(log.mutex);
    if (std::ranges::count(log.listeners, &listener) == 0) log.listeners.push_back(&listener);
}

void Log::RemoveListener(LogListener& listener) {
    State& log = TheLog();
    std::unique_lock lock(log.mutex);
    std::erase(log.listeners, &listener);
    // A listener that removes itself within OnLog cannot wait for that very call, only for those
    // of other threads. The caller must hold no lock that OnLog takes.
    const int ownCalls = toldByThisThread == &listener ? 1 : 0;
    log.oneWasTold.wait(lock, [&] { return std::ranges::count(log.beingTold, &listener) == ownCalls; });
}

std::string_view Log::NameOf(LogType type) {
    constexpr std::string_view kNames[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return kNames[size_t(type)];
}
