#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Log.h"

/// Collects what is logged while it lives. Without one, an error in the log fails the test.
class HeardLog : private LogListener {
public:
    enum What { kAll, kOnlyErrors };
    explicit HeardLog(What what = kAll);
    ~HeardLog() override;

    /// The lines since the last call.
    std::vector<std::string> Take();

    static bool IsAnyListening();

private:
    void OnLog(LogType type, std::string_view text) override;

    const What _what;
    std::mutex _mutex;
    std::vector<std::string> _lines;
};
