#pragma once

#include <cstddef>
#include <functional>

/// How often this thread asks for memory during the work.
int CountAllocations(const std::function<void()>& work);
/// What the whole program holds on the heap.
size_t HeapBytes();
/// Objects and components, in the scene and among the templates.
std::pair<size_t, size_t> CountObjects();
