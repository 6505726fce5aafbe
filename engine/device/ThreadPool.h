#pragma once

#include <functional>

/// Threads for work that would hold up a frame. Work may wait or loop for long: while all threads are busy one more is
/// made, up to 32. It must not touch objects, Refs or events, which belong to the main thread.
struct ThreadPool {
    /// From any thread. An error that leaves the work is logged.
    static void Run(std::function<void()> work);
    /// False if work is still waiting or running after that time.
    static bool WaitUntilIdle(double seconds);
};
