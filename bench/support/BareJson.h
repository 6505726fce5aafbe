#pragma once

#include <functional>
#include <string_view>

/// The least that reading this JSON takes: simdjson visits every value, and keeps none.
std::function<void()> VisitingEveryValue(std::string_view json);
