/*
 * Implements tasks as light handles on a shared state, which holds the status, work, token, errors
 * and continuations under one mutex. Starting moves the work to the thread pool; Attempt turns
 * what it throws into a status, and TryFinish settles the outcome once and then runs the
 * continuations. Copies of a task all speak of the same state, which is why the const methods can
 * change it.
 */
#include "client/DOduradira/Tasks/Task.h"

#include <algorithm>
#include <utility>

#include "client/DOduradira/Tasks/Loggers.h"
#include "engine/base/Log.h"
#include "engine/device/ThreadPool.h"

namespace {

// Guards the pointer below, not the logger's own work, which runs after the lock is released.
std::mutex loggerMutex;
std::shared_ptr<ILogger> sharedLogger;

/// A logger that fails must not keep the task from finishing.
void Report(const std::exception_ptr& error) {
    try {
        Task<>::Logger()->Log(error);
    } catch (...) {
        Log::Caught("Task", "Logger");
    }
}

}  // namespace

Task<>::Task(std::function<void()> action, ::CancellationToken token) : Task() {
    // Without an action the state holds no work; such a task can be finished from elsewhere, or
    // succeeds when it is started.
    if (action) _state->work = [action = std::move(action)](const Task&) { action(); };
    _state->token = std::move(token);
}

Task<> Task<>::Run(std::function<void()> action, ::CancellationToken token) {
    const Task task(std::move(action), std::move(token));
    task.Start();
    return task;
}

Task<> Task<>::FromResult() {
    const Task task;
    task.TryFinish(TaskStatus::RanToCompletion);
    return task;
}

std::shared_ptr<ILogger> Task<>::Logger() {
    const std::lock_guard lock(loggerMutex);
    if (!sharedLogger) sharedLogger = std::make_shared<NullLogger>();
    // Answered as a shared copy, so a logger in use survives being replaced by SetLogger.
    return sharedLogger;
}

void Task<>::SetLogger(std::shared_ptr<ILogger> logger) {
    const std::lock_guard lock(loggerMutex);
    // The swap leaves the old logger in the parameter, which is destroyed after the lock is
    // released. Its destructor therefore can't block on this mutex.
    sharedLogger.swap(logger);
}

void Task<>::Start() const { StartWith(nullptr); }

// Without any, its own work.
void Task<>::StartWith(Step work) const {
    {
        const std::lock_guard lock(_state->mutex);
        // A task starts at most once; a second call, or one on a finished task, does nothing.
        if (Status() != TaskStatus::Created) return;
        _state->status = TaskStatus::Running;
        // Taken out of the state, so that what the work has captured is not kept for as long as
        // the task.
        if (!work) work.swap(_state->work);
    }
    // The copy of the handle keeps the state alive until the pool has run the work, even if nobody
    // else holds the task.
    ThreadPool::Run([self = *this, work = std::move(work)] {
        if (work) self.Attempt(work);
        // Has no effect if the work has failed, was cancelled or has finished the task itself,
        // since the first outcome stands.
        self.TryFinish(TaskStatus::RanToCompletion);
    });
}

// Cancellation is an outcome and is not reported. Other errors reach the logger before the task
// finishes, hence before its continuations run.
void Task<>::Attempt(const Step& step) const {
    try {
        step(*this);
    } catch (const OperationCanceledException&) {
        TryFinishWith(TaskStatus::Canceled, {std::current_exception()});
    } catch (...) {
        Report(std::current_exception());
        TryFinishWith(TaskStatus::Faulted, {std::current_exception()});
    }
}

// The first caller wins: a later one gets false and its record is not run. The record is made
// before the status changes and under the same lock, so errors and status appear together.
bool Task<>::TryFinish(TaskStatus status, const std::function<void()>& record) const {
    std::vector<Step> continuations;
    {
        const std::lock_guard lock(_state->mutex);
        if (IsDone()) return false;
        if (record) record();
        _state->status = status;
        continuations.swap(_state->continuations);
    }
    // Outside the lock, because a continuation may ask this task for its errors or token, which
    // takes the same mutex.
    for (const Step& continuation : continuations) continuation(*this);
    return true;
}

bool Task<>::TryFinishWith(TaskStatus status, const std::vector<std::exception_ptr>& errors,
                           const ::CancellationToken* token) const {
    return TryFinish(status, [&] {
        // Null pointers are left out, since nothing could be thrown again from them.
        std::ranges::remove_copy(errors, std::back_inserter(_state->errors), std::exception_ptr());
        if (token) _state->token = *token;
    });
}

// Takes over status, errors and token of a task that must already have finished. They are read
// before this task is locked, so the two locks are never held together.
void Task<>::FailAs(const Task& other) const {
    const auto errors = other.GetExceptions(false).value_or(AggregateException({}));
    const ::CancellationToken token = other.CancellationToken();
    TryFinishWith(other.Status(), errors.InnerExceptions, &token);
}

void Task<>::WhenDone(Step step) const {
    {
        const std::lock_guard lock(_state->mutex);
        // Test and insertion share one lock. Otherwise the task could finish in between, and the
        // step would never run.
        if (!IsDone()) return _state->continuations.push_back(std::move(step));
    }
    // Already finished, so the step runs at once on the caller's thread.
    step(*this);
}

Task<> Task<>::ContinueWith(Task next) const {
    // Starts the next task whatever the outcome of this one was, even after a failure.
    WhenDone([next](const Task&) { next.Start(); });
    return next;
}

Task<> Task<>::ContinueWith(std::function<void(const Task&)> action) const {
    const Task next;
    WhenDone([next, action = std::move(action)](const Task& done) {
        // The action runs on the pool, not on the thread that finished the first task. The new
        // task's outcome depends on the action alone, which has to look at the first one's failure
        // itself.
        next.StartWith([action, done](const Task&) { action(done); });
    });
    return next;
}

CancellationToken Task<>::CancellationToken() const {
    const std::lock_guard lock(_state->mutex);
    return _state->token;
}

std::optional<AggregateException> Task<>::Exception() const {
    // A cancelled task answers nothing here, even if it has recorded an error; GetExceptions does
    // tell of it.
    return IsFaulted() ? GetExceptions(false) : std::nullopt;
}

std::optional<AggregateException> Task<>::GetExceptions(bool includeTaskCanceledExceptions) const {
    const std::lock_guard lock(_state->mutex);
    // Works on a copy, so the added TaskCanceledException never enters the state. A task cancelled
    // by an exception in Attempt gives one error without the flag and two with it.
    std::vector<std::exception_ptr> errors = _state->errors;
    if (includeTaskCanceledExceptions && IsCanceled())
        errors.push_back(std::make_exception_ptr(TaskCanceledException(*this)));
    if (errors.empty()) return std::nullopt;
    return AggregateException(std::move(errors));
}

void Task<>::AddException(std::exception_ptr error) const {
    const std::lock_guard lock(_state->mutex);
    if (error) _state->errors.push_back(std::move(error));
}

void Task<>::RecordInternalCancellationRequest(::CancellationToken token, std::exception_ptr error) const {
    // Before the lock below, because AddException takes the same mutex itself.
    AddException(std::move(error));
    const std::lock_guard lock(_state->mutex);
    _state->token = std::move(token);
}

// Null gives an empty list, an AggregateException its inner errors, and any other error a list of
// one. One level is opened: an aggregate inside an aggregate stays as it is.
std::vector<std::exception_ptr> detail::Unwrapped(const std::exception_ptr& error) {
    try {
        if (error) std::rethrow_exception(error);
        return {};
    } catch (const AggregateException& aggregate) {
        return aggregate.InnerExceptions;
    } catch (...) {
        return {error};
    }
}
