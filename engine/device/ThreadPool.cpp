#include "engine/device/ThreadPool.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/Log.h"

namespace {

constexpr int kMostThreads = 32;

struct Pool {
    std::mutex mutex;  // guards all below
    std::condition_variable workHasCome, allIsDone;
    std::deque<std::function<void()>> waiting;
    int threads = 0;
    int unfinished = 0;  // waiting or running
};

/// Never destroyed: its threads end with the process.
Pool& ThePool() {
    static Pool& pool = *new Pool;
    return pool;
}

void Serve() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    while (true) {
        pool.workHasCome.wait(lock, [&] { return !pool.waiting.empty(); });
        std::function<void()> work = std::move(pool.waiting.front());
        pool.waiting.pop_front();
        lock.unlock();
        try {
            work();
        } catch (...) {
            Log::Caught("ThreadPool");
        }
        work = nullptr;  // outside the lock, since what it has captured may ask for more work as it goes
        lock.lock();
        if (--pool.unfinished == 0) pool.allIsDone.notify_all();
    }
}

}  // namespace

void ThreadPool::Run(std::function<void()> work) {
    Pool& pool = ThePool();
    const std::lock_guard lock(pool.mutex);
    pool.waiting.push_back(std::move(work));
    if (++pool.unfinished > pool.threads && pool.threads < kMostThreads) {
        std::thread(Serve).detach();
        ++pool.threads;
    }
    pool.workHasCome.notify_one();
}

bool ThreadPool::WaitUntilIdle(double seconds) {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    return pool.allIsDone.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return pool.unfinished == 0; });
}
