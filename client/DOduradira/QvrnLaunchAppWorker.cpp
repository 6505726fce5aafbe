#include "client/DOduradira/QvrnLaunchAppWorker.h"

#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Outside.h"
#include "engine/objects/Waits.h"

namespace {

constexpr double kLongestCheck = 30;  // seconds

class LoggingReporter final : public CrashReporter {
    Task<int32_t> CheckAndFixDependencies() override { return Task<>::FromResult(kAvailable); }
    void ReportUncaughtExceptionsAsFatal() override { std::set_terminate(LogAndAbort); }

    [[noreturn]] static void LogAndAbort() {
        if (std::current_exception()) Log::Caught("[CrashReporter] Fatal");
        std::abort();
    }
};

}  // namespace

CrashReporter& CrashReporter::Real() {
    static LoggingReporter reporter;
    return reporter;
}

Routine QvrnLaunchAppWorker::WorkBeforeOrlixSetup() {
    if (Application::IsEditor()) co_return;
    const Task<int32_t> check = Outside<CrashReporter>().CheckAndFixDependencies();
    const bool hasAnswered = co_await UntilOrTimeOut([&] { return check.IsDone(); }, kLongestCheck);
    if (const auto fault = check.Exception()) std::rethrow_exception(fault->InnerExceptions.at(0));
    if (!hasAnswered || !check.IsCompleted()) throw std::runtime_error("The crash reporter has not answered");

    if (check.Result() == CrashReporter::kAvailable) {
        Outside<CrashReporter>().ReportUncaughtExceptionsAsFatal();
        Log::Info("[QvrnLaunchAppWorker] The crash reporter has started");
    } else {
        Log::Error(fmt::format("[QvrnLaunchAppWorker] The crash reporter lacks dependencies: {}", check.Result()));
    }
}

Routine QvrnLaunchAppWorker::WorkAfterOrlixSetup() { co_return; }

Routine QvrnUtils::WaitUntil(std::function<bool()> condition) { co_await Until(condition); }
