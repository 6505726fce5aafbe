#pragma once

#include <functional>

/// How often this thread asks for memory during the work.
int CountAllocations(const std::function<void()>& work);
