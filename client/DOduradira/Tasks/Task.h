#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>

#include "client/DOduradira/Tasks/CancellationToken.h"

class ILogger;
template <class T = void> class Task;

/// The last three are final.
enum class TaskStatus { Created, Running, RanToCompletion, Canceled, Faulted };

/// One piece of work on the thread pool, for any thread. Copies are the same task. It finishes once: of its work and
/// the TrySet calls the first counts. A continuation runs on the pool after that, however it has ended.
template <> class Task<void> {
public:
    Task() : Task(std::make_shared<State>()) {}
    explicit Task(std::function<void()> action, ::CancellationToken token = {});

    static Task Run(std::function<void()> action, ::CancellationToken token = {});
    template <class F, class T = std::invoke_result_t<F>>
        requires(!std::is_void_v<T>)
    static Task<T> Run(F function);

    // Those that have finished already.
    static Task FromResult();
    template <class T> static Task<T> FromResult(T result);
    template <class T> static Task<T> FromError(std::exception_ptr error);  // an AggregateException is unwrapped
    template <class T> static Task<T> FromCancel();

    /// Who hears of the failed work of all tasks. Without one, a NullLogger.
    static std::shared_ptr<ILogger> Logger();
    static void SetLogger(std::shared_ptr<ILogger> logger);

    /// Does nothing unless it is Created.
    void Start() const;

    TaskStatus Status() const { return _state->status; }
    bool IsCompleted() const { return Status() == TaskStatus::RanToCompletion; }
    bool IsCanceled() const { return Status() == TaskStatus::Canceled; }
    bool IsFaulted() const { return Status() == TaskStatus::Faulted; }
    /// In any of the three ways. A routine waits for this by `co_await task`.
    bool IsDone() const { return Status() > TaskStatus::Running; }

    ::CancellationToken CancellationToken() const;
    /// Only when it is Faulted.
    std::optional<AggregateException> Exception() const;
    /// None when no error is recorded.
    std::optional<AggregateException> GetExceptions(bool includeTaskCanceledExceptions) const;
    void AddException(std::exception_ptr error) const;
    void RecordInternalCancellationRequest(::CancellationToken token, std::exception_ptr error = nullptr) const;

    /// Starts that one when this has finished, and answers it.
    Task ContinueWith(Task next) const;
    Task ContinueWith(std::function<void(const Task&)> action) const;

    /// Calls `function(arguments...)` when this has finished. What is answered depends on what that returns:
    /// - nothing: a Task<>;
    /// - a Task<T>: one that ends as that does;
    /// - anything else, also a Task<>, which is not waited for: a task with that as its result.
    template <class F, class... Arguments> auto Then(F function, Arguments... arguments) const {
        return Follow([=](const Task&) { return function(arguments...); });
    }

    bool operator==(const Task&) const = default;

protected:
    template <class> friend class Task;

    /// It is handed its task instead of keeping it, so that one which never finishes is still freed.
    using Step = std::function<void(const Task&)>;

    struct State {
        std::atomic<TaskStatus> status = TaskStatus::Created;  // changes only under the mutex
        std::mutex mutex;                                      // guards those below, and the result
        Step work;
        std::vector<Step> continuations;
        std::vector<std::exception_ptr> errors;
        ::CancellationToken token;
    };

    explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) {}

    /// False when it has finished before. Else `record` is called under the lock, and the continuations start.
    bool TryFinish(TaskStatus status, const std::function<void()>& record = nullptr) const;
    bool TryFinishWith(TaskStatus status, const std::vector<std::exception_ptr>& errors,
                       const ::CancellationToken* token = nullptr) const;
    /// Then, for a function that takes the finished task.
    template <class F> auto Follow(F function) const;
    /// Follow, but a task that the function returns is a result like any other: its end is not waited for.
    template <class F> auto FollowWithResult(F function) const;

    std::shared_ptr<State> _state;

private:
    void StartWith(Step work) const;
    /// On the thread that finishes it, or at once when it has finished.
    void WhenDone(Step step) const;
    /// An error of the step finishes the task.
    void Attempt(const Step& step) const;
    void FailAs(const Task& other) const;
};

/// A task with a result.
template <class T> class Task : public Task<> {
public:
    using ResultType = T;

    Task() : Task<>(std::make_shared<StateWithResult>()) {}
    explicit Task(std::function<T()> function) : Task() {
        _state->work = [function = std::move(function)](const Task<>& self) { Of(self).TrySetResult(function()); };
    }

    /// T's default value until one is set.
    T Result() const {
        const std::lock_guard lock(_state->mutex);
        return StoredResult();
    }
    void SetResult(T result) const {
        const std::lock_guard lock(_state->mutex);
        StoredResult() = std::move(result);
    }

    // Each finishes it; false, and nothing is changed, when it has finished before.
    bool TrySetResult(T result) const {
        return TryFinish(TaskStatus::RanToCompletion, [&] { StoredResult() = std::move(result); });
    }
    bool TrySetCanceled(::CancellationToken token, std::exception_ptr error = nullptr) const {
        return TryFinishWith(TaskStatus::Canceled, {error}, &token);
    }
    bool TrySetException(std::exception_ptr error) const { return TrySetExceptions({error}); }
    bool TrySetExceptions(const std::vector<std::exception_ptr>& errors) const {
        return TryFinishWith(TaskStatus::Faulted, errors);
    }

    Task<> ContinueWith(Task<> next) const { return Task<>::ContinueWith(std::move(next)); }
    Task<> ContinueWith(std::function<void(const Task&)> action) const {
        return Task<>::ContinueWith([action = std::move(action)](const Task<>& done) { action(Of(done)); });
    }

    template <class New> Task<New> ContinueWithNewResult(Task<New> next) const {
        ContinueWith(next);
        return next;
    }
    template <std::invocable<const Task&> F> auto ContinueWithNewResult(F function) const {
        return FollowWithResult([function](const Task<>& done) { return function(Of(done)); });
    }

    /// As that of Task<>, but the function takes the result, and a Task<> that it returns is dropped.
    template <std::invocable<T> F> auto Then(F function) const {
        using Returned = std::invoke_result_t<F, T>;
        using Kept = std::conditional_t<std::is_same_v<Returned, Task<>>, void, Returned>;
        return Follow([function](const Task<>& done) { return static_cast<Kept>(function(Of(done).Result())); });
    }

private:
    template <class> friend class Task;

    struct StateWithResult : State {
        T result{};
    };

    explicit Task(std::shared_ptr<State> state) : Task<>(std::move(state)) {}
    /// Of one that was made as a Task<T>.
    static Task Of(const Task<>& task) { return Task(task._state); }
    T& StoredResult() const { return static_cast<StateWithResult&>(*_state).result; }
};

struct TaskCanceledException : OperationCanceledException {
    using OperationCanceledException::OperationCanceledException;
    explicit TaskCanceledException(std::optional<::Task<>> task = std::nullopt)
        : OperationCanceledException("Task was canceled"), Task(std::move(task)) {}

    std::optional<::Task<>> Task;
};

namespace detail {

/// Those within an AggregateException, else the error itself.
std::vector<std::exception_ptr> Unwrapped(const std::exception_ptr& error);

}  // namespace detail

template <class F, class T>
    requires(!std::is_void_v<T>)
Task<T> Task<>::Run(F function) {
    const Task<T> task(std::move(function));
    task.Start();
    return task;
}

template <class T> Task<T> Task<>::FromResult(T result) {
    const Task<T> task;
    task.TrySetResult(std::move(result));
    return task;
}

template <class T> Task<T> Task<>::FromError(std::exception_ptr error) {
    const Task<T> task;
    task.TrySetExceptions(detail::Unwrapped(error));
    return task;
}

template <class T> Task<T> Task<>::FromCancel() {
    const Task<T> task;
    task.TrySetCanceled({});
    return task;
}

template <class F> auto Task<>::FollowWithResult(F function) const {
    using Returned = std::invoke_result_t<F, const Task&>;
    if constexpr (std::is_void_v<Returned>) {
        return ContinueWith(std::move(function));
    } else {
        const Task<Returned> next;
        WhenDone([next, function](const Task& done) {
            next.StartWith([next, function, done](const Task&) { next.TrySetResult(function(done)); });
        });
        return next;
    }
}

template <class F> auto Task<>::Follow(F function) const {
    using Returned = std::invoke_result_t<F, const Task&>;
    if constexpr (requires { typename Returned::ResultType; }) {
        const Returned outer;
        const auto passOn = [outer](const Returned& inner) {
            inner.IsCompleted() ? static_cast<void>(outer.TrySetResult(inner.Result())) : outer.FailAs(inner);
        };
        const Step launch = [=](const Task& done) {
            outer.Attempt([&](const Task&) { function(done).ContinueWith(passOn); });
        };
        IsDone() ? launch(*this) : static_cast<void>(ContinueWith(launch));
        return outer;
    } else {
        return FollowWithResult(std::move(function));
    }
}
