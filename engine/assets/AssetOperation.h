#pragma once

#include <coroutine>
#include <string>
#include <utility>

/// Work of the catalogue that takes many frames. It goes on while it is polled or awaited, a few milliseconds each
/// time, and is given up when it is dropped.
class [[nodiscard]] AssetOperation {
public:
    bool IsDone() const;
    bool IsSuccess() const { return _work.done() && Error().empty(); }
    /// For the log; empty unless it has failed.
    const std::string& Error() const { return _work.promise().error; }
    /// 0 to 1.
    float Progress() const { return IsSuccess() ? 1 : _work.promise().last.progress; }

    /// The work is a coroutine that yields these, and fails by throwing.
    struct Step {
        float progress = 0;
        bool isWaiting = false;  // nothing more can be done in this frame
    };

    struct promise_type {
        AssetOperation get_return_object();
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(Step step);
        void return_void() {}
        void unhandled_exception();

        Step last;
        std::string error;
    };

    AssetOperation(AssetOperation&& other) noexcept : _work(std::exchange(other._work, nullptr)) {}
    AssetOperation& operator=(AssetOperation&& other) noexcept;
    ~AssetOperation();

private:
    explicit AssetOperation(std::coroutine_handle<promise_type> work) : _work(work) {}

    std::coroutine_handle<promise_type> _work;
};
