/*
 * Measures memory through the sanitizer's allocator and counts objects by walking the object tree,
 * so tests can compare the numbers before and after some work.
 */
#include "tests/support/Allocations.h"

#include <sanitizer/allocator_interface.h>

#include "engine/Component.h"
#include "engine/objects/ObjectTree.h"

namespace {

thread_local int allocations = 0;

}  // namespace

int CountAllocations(const std::function<void()>& work) {
    // Being static, the hooks go in once, at the first call; a second pair would count each
    // allocation twice. They run on the allocating thread and so raise its own counter.
    [[maybe_unused]] static const int hooks = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    const int before = allocations;
    work();
    return allocations - before;
}

size_t HeapBytes() { return __sanitizer_get_current_allocated_bytes(); }

std::pair<size_t, size_t> CountObjects() {
    std::pair<size_t, size_t> count;
    std::vector<const GameObject*> due{&ObjectTree::Top(), &ObjectTree::Shelf()};
    // The number counted is also the next index in the growing queue, so the loop ends once no
    // object is left unvisited. Both roots count.
    for (; count.first < due.size(); ++count.first) {
        count.second += due[count.first]->OwnedComponents().size();
        for (const auto& child : due[count.first]->OwnedChildren()) due.push_back(child.get());
    }
    return count;
}
