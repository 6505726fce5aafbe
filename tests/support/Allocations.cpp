#include "tests/support/Allocations.h"

#include <sanitizer/allocator_interface.h>

namespace {

thread_local int allocations = 0;

}  // namespace

int CountAllocations(const std::function<void()>& work) {
    [[maybe_unused]] static const int hooks = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    const int before = allocations;
    work();
    return allocations - before;
}

size_t HeapBytes() { return __sanitizer_get_current_allocated_bytes(); }
