#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// What the native layer gives a player who has signed in, and what the local server asks of him. It is the same in
/// every run, so that no file has to hold it. For any thread; never log it.
std::string PlayerToken(std::string_view appKey, int64_t playerId);
