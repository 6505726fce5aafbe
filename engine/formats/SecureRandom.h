#pragma once

#include <string>

/// Bytes that nobody can foresee, whatever the game's random seed is.
std::string SecureRandomBytes(size_t count);
