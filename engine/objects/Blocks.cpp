/*
 * Hands out memory blocks and takes them back, keeping those of up to 4096 bytes in one free list
 * per step. Give must get the same size as Take, since the size picks the list.
 */
#include "engine/objects/Blocks.h"

#include <vector>

#include <sanitizer/asan_interface.h>

namespace {

constexpr size_t kStep = 64, kLargestKept = 4096;  // bytes

[[clang::no_destroy]] constinit std::vector<void*> freeBlocks[kLargestKept / kStep + 1];

size_t StepsOf(size_t size) { return (size + kStep - 1) / kStep; }

}  // namespace

void* detail::Blocks::Take(size_t size) {
    const size_t steps = StepsOf(size);
    // A new block fills its whole step, so that it fits whatever its list serves later: 65 and 128
    // bytes both take 2 steps, thus 128 bytes.
    if (size > kLargestKept || freeBlocks[steps].empty()) return ::operator new(steps * kStep);
    void* block = freeBlocks[steps].back();
    freeBlocks[steps].pop_back();
    ASAN_UNPOISON_MEMORY_REGION(block, steps * kStep);
    return block;
}

void detail::Blocks::Give(void* block, size_t size) {
    if (size > kLargestKept) return ::operator delete(block);
    ASAN_POISON_MEMORY_REGION(block, StepsOf(size) * kStep);
    freeBlocks[StepsOf(size)].push_back(block);
}
