#pragma once

// Precompiled for every source. Nothing of our own belongs here: a change of this file compiles everything again.

#include <algorithm>
#include <any>
#include <array>
#include <atomic>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <cstring>
#include <deque>
#include <forward_list>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <numeric>
#include <optional>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include <fmt/format.h>

#ifdef GTEST_HAS_PTHREAD
#include <gmock/gmock.h>
#endif
