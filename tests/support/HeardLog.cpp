#include "tests/support/HeardLog.h"

#include <atomic>
#include <utility>

namespace {

std::atomic<int> listening = 0;

}  // namespace

HeardLog::HeardLog() {
    Log::AddListener(*this);
    ++listening;
}

HeardLog::~HeardLog() {
    --listening;
    Log::RemoveListener(*this);
}

std::vector<std::string> HeardLog::Take() {
    const std::lock_guard lock(_mutex);
    return std::exchange(_lines, {});
}

bool HeardLog::IsAnyListening() { return listening > 0; }

void HeardLog::OnLog(LogType, std::string_view text) {
    const std::lock_guard lock(_mutex);
    _lines.emplace_back(text);
}
