#pragma once

#include <atomic>
#include <memory>

#include "client/DOduradira/Tasks/TaskErrors.h"

/// Tells work that it may stop. No task looks at it: the work itself does. Without a source it never asks.
class CancellationToken {
public:
    bool IsCancellationRequested() const { return _isRequested && *_isRequested; }
    void ThrowIfCancellationRequested() const {
        if (IsCancellationRequested()) throw OperationCanceledException("Operation was canceled.");
    }

private:
    friend class CancellationTokenSource;
    std::shared_ptr<const std::atomic<bool>> _isRequested;
};

/// Its tokens may outlive it.
class CancellationTokenSource {
public:
    CancellationToken Token() const {
        CancellationToken token;
        token._isRequested = _isRequested;
        return token;
    }
    void Cancel() { *_isRequested = true; }
    bool IsCancellationRequested() const { return *_isRequested; }

private:
    std::shared_ptr<std::atomic<bool>> _isRequested = std::make_shared<std::atomic<bool>>(false);
};
