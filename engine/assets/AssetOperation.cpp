#include "engine/assets/AssetOperation.h"

#include <stdexcept>

#include "engine/device/Stopwatch.h"

bool AssetOperation::IsDone() const {
    constexpr double kBudgetMilliseconds = 4;
    const Stopwatch stopwatch;
    while (!_work.done()) {
        _work.resume();
        if (_work.promise().last.isWaiting || stopwatch.ElapsedMilliseconds() >= kBudgetMilliseconds) break;
    }
    return _work.done();
}

AssetOperation& AssetOperation::operator=(AssetOperation&& other) noexcept {
    std::swap(_work, other._work);
    return *this;
}

AssetOperation::~AssetOperation() {
    if (_work) _work.destroy();
}

AssetOperation AssetOperation::promise_type::get_return_object() {
    return AssetOperation(std::coroutine_handle<promise_type>::from_promise(*this));
}

std::suspend_always AssetOperation::promise_type::yield_value(Step step) {
    last = step;
    return {};
}

void AssetOperation::promise_type::unhandled_exception() {
    try {
        throw;
    } catch (const std::exception& failure) {
        error = failure.what();
    }
}
