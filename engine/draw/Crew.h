#pragma once

#include <cstdint>
#include <functional>

namespace detail {

/// A few threads that help the main one. They begin with the first work, and sleep in between.
struct Crew {
    /// Calls `work` with each number below `count`, and returns when all are done. `work` must not throw.
    static void Share(int32_t count, const std::function<void(int32_t)>& work);
    /// With the main thread; 0: as many as the processor allows.
    static void SetSize(int32_t threads);
};

}  // namespace detail
