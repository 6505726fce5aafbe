#pragma once

#include "client/DOduradira/Tasks/Task.h"

/// A task without work, which is finished by hand.
template <class T> class TaskCompletionSource {
public:
    using Errors = std::vector<std::exception_ptr>;

    const ::Task<T> Task;

    // False when it has finished before.
    bool TrySetResult(T result) const { return Task.TrySetResult(std::move(result)); }
    bool TrySetCanceled(CancellationToken token = {}) const { return Task.TrySetCanceled(std::move(token)); }
    bool TrySetException(std::exception_ptr error) const { return Task.TrySetException(std::move(error)); }
    /// Throws std::invalid_argument for no errors, or an empty one among them.
    bool TrySetException(const Errors& errors) const {
        for (const std::exception_ptr& error : errors) {
            if (!error) throw std::invalid_argument("Exception is null.");
        }
        if (errors.empty()) throw std::invalid_argument("There is no exceptions.");
        return Task.TrySetExceptions(errors);
    }

    // These throw std::logic_error instead.
    void SetResult(T result) const { Require(TrySetResult(std::move(result))); }
    void SetCanceled() const { Require(TrySetCanceled()); }
    void SetException(std::exception_ptr error) const { Require(TrySetException(std::move(error))); }
    void SetExceptions(const Errors& errors) const { Require(TrySetException(errors)); }
    /// Of an AggregateException it records those within.
    void SetUnwrappedException(const std::exception_ptr& error) const { SetExceptions(detail::Unwrapped(error)); }

private:
    static void Require(bool wasSet) {
        if (!wasSet) throw std::logic_error("Task is already completed.");
    }
};
