#pragma once

#include <cstddef>

namespace detail {

/// Memory for what comes and goes all the time, from free lists in steps of 64 bytes. Main thread only.
struct Blocks {
    static void* Take(size_t size);
    static void Give(void* block, size_t size);
};

/// Who derives from this lives in such blocks. Not so under the address sanitizer, which finds a stale pointer only
/// as long as its memory is not used again.
struct InBlocks {
#if !__has_feature(address_sanitizer)
    static void* operator new(size_t size) { return Blocks::Take(size); }
    static void operator delete(void* block, size_t size) { Blocks::Give(block, size); }
#endif
};

}  // namespace detail
