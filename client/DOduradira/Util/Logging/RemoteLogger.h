#pragma once

#include <deque>
#include <mutex>

#include "engine/Component.h"
#include "engine/values/OrderedSet.h"

struct LogData {
    std::string type, message;
    std::string stackTrace;  // of errors and exceptions: a line "file+0xoffset" for each call
    std::string timestamp;   // UTC
    FIELDS(LogData, type, message, stackTrace, timestamp);
};

struct LogPayload {
    std::string deviceModel;
    std::vector<LogData> logs;  // oldest first
    FIELDS(LogPayload, deviceModel, logs);
};

/// Sends each new error to the game's server, once, with the lines before it. It passes over warnings.
class RemoteLogger : public Component, private LogListener {
public:
    int32_t maxLogBuffer = 50;
    float sendCooldown = 5;  // seconds
    int32_t maxRequestsPerSession = 10;

    /// They leave the buffer whether or not they arrive.
    void SendBufferedLogs();

    void OnEnable() override { Log::AddListener(*this); }
    void OnDisable() override { Log::RemoveListener(*this); }
    void OnFrame() override;

private:
    void OnLog(LogType type, std::string_view text) override;
    virtual void Upload(std::string payload);

    std::mutex _queueLock;  // for the next three, which any thread writes
    std::deque<LogData> _logQueue;
    OrderedSet<std::string> _seenErrors;
    bool _triggerSend = false;

    double _lastSendTime = -100;
    int32_t _totalRequestsSent = 0;

    FIELDS(RemoteLogger, maxLogBuffer, sendCooldown, maxRequestsPerSession);
};
