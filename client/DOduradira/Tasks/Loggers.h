#pragma once

#include <exception>
#include <memory>

class IThreadDispatcher;

/// Hears of failed work, on the thread on which it has failed.
class ILogger {
public:
    virtual ~ILogger() = default;
    virtual void Log(std::exception_ptr error) = 0;
};

class NullLogger final : public ILogger {
public:
    void Log(std::exception_ptr) override {}
};

/// Throws the error again on the main thread, where the engine logs it. Not a NotLoggedException.
class EngineLogger final : public ILogger {
public:
    explicit EngineLogger(std::shared_ptr<IThreadDispatcher> dispatcher) : _dispatcher(std::move(dispatcher)) {}
    void Log(std::exception_ptr error) override;

private:
    std::shared_ptr<IThreadDispatcher> _dispatcher;
};
