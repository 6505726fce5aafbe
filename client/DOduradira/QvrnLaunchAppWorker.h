#pragma once

#include "client/DOduradira/Tasks/TaskCompletionSource.h"
#include "engine/objects/Routine.h"

/// What records the end of a client that crashes. It is reached as `Outside<CrashReporter>()`.
class CrashReporter {
public:
    static constexpr int32_t kAvailable = 0;

    /// Has no dependencies, and writes to the log.
    static CrashReporter& Real();
    virtual ~CrashReporter() = default;

    /// Answers kAvailable, or a status of its own.
    virtual Task<int32_t> CheckAndFixDependencies() = 0;
    virtual void ReportUncaughtExceptionsAsFatal() = 0;
};

/// The work around the set-up of the publisher's SDK, before any service exists.
struct QvrnLaunchAppWorker {
    /// Starts the crash reporter, or logs why it is not available. Throws when its check fails or never answers.
    static Routine WorkBeforeOrlixSetup();
    /// No market of this client needs anything.
    static Routine WorkAfterOrlixSetup();
};

/// For those who call an SDK.
struct QvrnUtils {
    /// Asks at once, then once a frame. An error of the condition reaches who awaits it.
    static Routine WaitUntil(std::function<bool()> condition);

    /// `subscribe` is handed the source, and completes it later from a callback of its own.
    template <class T = bool>
    static Task<T> WrapCallbackToTask(std::invocable<TaskCompletionSource<T>> auto subscribe) {
        const TaskCompletionSource<T> source;
        subscribe(source);
        return source.Task;
    }
};
