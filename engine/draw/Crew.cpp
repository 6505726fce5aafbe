/*
 * Shares numbered pieces of work between the calling thread and up to three helpers. Share sets
 * the work under the mutex and wakes the helpers; then each thread takes the next number, lets go
 * of the lock while it works, and counts down what is unfinished. The caller returns when that
 * count is 0.
 */
#include "engine/draw/Crew.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

namespace detail {
namespace {

constexpr int32_t kMostThreads = 4;

class Workers {
public:
    explicit Workers(int32_t count) {
        for (int32_t i = 0; i < count; ++i) _threads.emplace_back([this](std::stop_token stop) { Serve(stop); });
    }

    void Share(int32_t count, const std::function<void(int32_t)>& work) {
        std::unique_lock lock(_mutex);
        _work = &work;
        _count = _unfinished = count;
        _next = 0;
        _hasWork.notify_all();
        TakeAll(lock);
        _isDone.wait(lock, [&] { return _unfinished == 0; });
    }

private:
    void Serve(const std::stop_token& stop) {
        std::unique_lock lock(_mutex);
        while (_hasWork.wait(lock, stop, [&] { return _next < _count; })) TakeAll(lock);
    }

    void TakeAll(std::unique_lock<std::mutex>& lock) {
        while (_next < _count) {
            const int32_t number = _next++;
            // The work pointer is read without the lock. It holds, because Share can't return
            // while this number is unfinished.
            lock.unlock();
            (*_work)(number);
            lock.lock();
            if (--_unfinished == 0) _isDone.notify_one();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _hasWork;
    std::condition_variable _isDone;
    const std::function<void(int32_t)>* _work = nullptr;
    int32_t _count = 0, _next = 0, _unfinished = 0;
    std::vector<std::jthread> _threads;  // last, so that they end first
};

std::optional<Workers> workers;
int32_t wantedSize = 0;

}  // namespace

void Crew::Share(int32_t count, const std::function<void(int32_t)>& work) {
    if (!workers) {
        const int32_t size = wantedSize > 0 ? wantedSize : int32_t(std::thread::hardware_concurrency());
        // The caller works too: 8 processors give 4 threads, so 3 helpers, and an unknown count of
        // 0 gives none.
        workers.emplace(std::clamp(size, 1, kMostThreads) - 1);
    }
    workers->Share(count, work);
}

void Crew::SetSize(int32_t threads) {
    if (threads == wantedSize) return;
    wantedSize = threads;
    // Ends and joins the helpers; the next Share starts the new number of them.
    workers.reset();
}

}  // namespace detail
