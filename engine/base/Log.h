#pragma once

#include <memory>
#include <string_view>

enum class LogType { Error, Assert, Warning, Log, Exception };

/// Where the log's lines are written. The first one writes to standard error.
class LogHandler {
public:
    virtual ~LogHandler() = default;
    virtual void Write(LogType type, std::string_view text) = 0;
};

/// Hears every line on the thread that logs it. What it logs itself meanwhile is written, but told to no listener.
class LogListener {
public:
    virtual ~LogListener() = default;
    virtual void OnLog(LogType type, std::string_view text) = 0;
};

/// The log, for any thread. Lines may leave the device: never log a token, a key or a receipt.
struct Log {
    static void Info(std::string_view text) { Write(LogType::Log, text); }
    static void Warning(std::string_view text) { Write(LogType::Warning, text); }
    static void Error(std::string_view text) { Write(LogType::Error, text); }
    static void Write(LogType type, std::string_view text);

    /// Within a `catch`: logs what was thrown as "owner.operation: what", or without the operation if that is empty.
    static void Caught(std::string_view owner, std::string_view operation = {});

    static void SetEnabled(bool isEnabled);
    static bool IsEnabled();
    /// Lets only this type pass, those before it in LogType, and exceptions. At first all pass.
    static void SetFilter(LogType leastSevere);
    static LogType Filter();

    static void SetHandler(std::shared_ptr<LogHandler> handler);  // none: nothing is written
    static std::shared_ptr<LogHandler> Handler();

    static void AddListener(LogListener& listener);  // once, however often it is said
    /// Returns when no other thread is within the listener, so don't hold a lock that its OnLog takes.
    static void RemoveListener(LogListener& listener);

    static std::string_view NameOf(LogType type);
};
