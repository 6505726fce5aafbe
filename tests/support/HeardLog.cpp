/*
 * Keeps logged lines for a test to take, and counts the living listeners. Lines may come from
 * other threads, hence the lock and the atomic counter.
 */
#include "tests/support/HeardLog.h"

#include <atomic>
#include <utility>

namespace {

std::atomic<int> listening = 0;

}  // namespace

HeardLog::HeardLog(What what) : _what(what) {
    Log::AddListener(*this);
    ++listening;
}

HeardLog::~HeardLog() {
    --listening;
    Log::RemoveListener(*this);
}

std::vector<std::string> HeardLog::Take() {
    const std::lock_guard lock(_mutex);
    // Taking also empties the list, so lines are handed out once.
    return std::exchange(_lines, {});
}

bool HeardLog::IsAnyListening() { return listening > 0; }

void HeardLog::OnLog(LogType type, std::string_view text) {
    if (_what == kOnlyErrors && (type == LogType::Log || type == LogType::Warning)) return;
    const std::lock_guard lock(_mutex);
    _lines.emplace_back(text);
}
