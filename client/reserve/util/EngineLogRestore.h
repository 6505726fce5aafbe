#pragma once

#include "engine/base/Log.h"

struct EngineLogRestore {
    /// Passes every line on, and so marks a log that has been armed.
    class Forward final : public LogHandler {
    public:
        explicit Forward(std::shared_ptr<LogHandler> inner) : _inner(std::move(inner)) {}
        void Write(LogType type, std::string_view text) override;

    private:
        std::shared_ptr<LogHandler> _inner;  // may be none
    };

    /// Switches the log on, for lines of every type.
    static void ForceConsoleAlive();
};
