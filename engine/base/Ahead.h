#pragma once

#include <cstddef>
#include <cstdint>

inline constexpr size_t kStepsAhead = 6;

/// For walks through thousands of things that lie all over the memory: asks for the one that comes some steps later, so
/// that it is there by then. It reads nothing, and any address will do.
template <size_t kBytes> void FetchAhead(const void* address) {
    constexpr size_t kLine = 64;
    const auto begin = reinterpret_cast<uintptr_t>(address);
    for (size_t byte = 0; byte < kBytes; byte += kLine) __builtin_prefetch(reinterpret_cast<const void*>(begin + byte));
}
