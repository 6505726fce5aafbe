#pragma once

#include <functional>
#include <memory>

#include "client/DOduradira/Tasks/Task.h"

/// Takes work from any thread to one.
class IThreadDispatcher {
public:
    virtual ~IThreadDispatcher() = default;
    virtual void BeginInvoke(std::function<void()> action) = 0;
};

struct TaskExtensions {
    /// Hands `action(task)` to the dispatcher when the task has finished. What is answered finishes with the handing
    /// over.
    template <class T, class Action>
    static Task<> ThenInvoke(const Task<T>& task, std::shared_ptr<IThreadDispatcher> dispatcher, Action action) {
        return task.ContinueWith(
            [dispatcher, action](const Task<T>& done) { dispatcher->BeginInvoke([action, done] { action(done); }); });
    }
};
