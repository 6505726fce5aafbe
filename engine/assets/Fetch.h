#pragma once

#include "engine/assets/AssetOperation.h"

namespace detail {

/// Brings one file of `base`, which is an address of the web or a folder; `path` begins with a slash. When the line
/// breaks it asks for the rest, unless no byte has come for `patience`, in seconds. A later fetch to the same target
/// goes on from there, in another run too.
AssetOperation Fetch(std::string base, std::string path, std::string target, int64_t mostBytes, double patience);

}  // namespace detail
