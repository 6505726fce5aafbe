#pragma once

#include <exception>
#include <stdexcept>
#include <string>
#include <vector>

/// An error that may have been caused by another.
struct TaskError : std::runtime_error {
    explicit TaskError(const std::string& message, std::exception_ptr inner = nullptr)
        : std::runtime_error(message), InnerException(std::move(inner)) {}

    std::exception_ptr InnerException;
};

/// Work that throws it ends its task Canceled, not Faulted.
struct OperationCanceledException : TaskError {
    using TaskError::TaskError;
};

/// One that EngineLogger passes over.
struct NotLoggedException : TaskError {
    using TaskError::TaskError;
};

struct AggregateException : std::runtime_error {
    explicit AggregateException(std::vector<std::exception_ptr> errors)
        : std::runtime_error("One or more errors occurred."), InnerExceptions(std::move(errors)) {}

    std::vector<std::exception_ptr> InnerExceptions;
};

/// Whether it is an Error, or derived from that.
template <class Error> bool IsError(const std::exception_ptr& error) {
    try {
        if (error) std::rethrow_exception(error);
        return false;
    } catch (const Error&) {
        return true;
    } catch (...) {
        return false;
    }
}
